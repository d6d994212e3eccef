#include "engine/object/Described.h"
#include "engine/ui/Button.h"
#include "game/audio/AudioManager.h"
#include "game/ui/dialogs/Overlay.h"

namespace Slots {

// Explains the favourites.
class FavoriteFTUEPrompt : public Overlay {
public:
    void Show() {
        AddOverlayAnimation(nullptr, DarkBackdrop);
        ShowPrompt(false);
    }

    void OverlayAwake() override {
        CloseButton->OnClick().Add(this, [this] {
            AudioManager::Instance()->TriggerOneShot("minmax_07_down_fast_event");
            HidePrompt(RightOrCenter, true, true, false);
        });
    }

private:
    Engine::Ref<Engine::Button> CloseButton;
    Engine::Ref<Engine::SceneObject> DarkBackdrop;
    AUTHORED(FavoriteFTUEPrompt, CloseButton, DarkBackdrop, Show)
};
DESCRIBED(FavoriteFTUEPrompt, Overlay);

}  // namespace Slots
