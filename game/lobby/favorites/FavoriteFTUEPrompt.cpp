/*
 * A prompt that explains favourites, with a text that depends on the lobby in use. `Show` is
 * offered to content and opens it over a dark backdrop, while `OverlayAwake` chooses the text and
 * connects the close button.
 */
#include "engine/object/Described.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "game/audio/AudioManager.h"
#include "game/lobby/LobbyViewController.h"
#include "game/ui/dialogs/Overlay.h"

namespace Slots {

// Explains favourites. On the old quay the player holds a tile, and in the tile lobby presses its star.
class FavoriteFTUEPrompt : public Overlay {
public:
    void Show() {
        AddOverlayAnimation(nullptr, DarkBackdrop);
        ShowPrompt(false);
    }

    void OverlayAwake() override {
        // Only the old quay has this controller. Otherwise the label keeps the text that content
        // gave it.
        if (LobbyViewController::Instance()) _descriptionText->SetText(_oldQuayText);
        CloseButton->OnClick().Add(this, [this] {
            // Both sounds are triggered together, one for the button and one for the closing
            // prompt.
            for (const char* event : {"button_press_event", "minmax_07_down_fast_event"})
                AudioManager::Instance()->TriggerOneShot(event);
            HidePrompt(RightOrCenter, false, true, false);
        });
    }

private:
    Engine::Ref<Engine::Button> CloseButton;
    Engine::Ref<Engine::SceneObject> DarkBackdrop;
    Engine::Ref<Engine::Label> _descriptionText;
    std::string _oldQuayText;
    AUTHORED(FavoriteFTUEPrompt, CloseButton, DarkBackdrop, _descriptionText, _oldQuayText, Show)
};
DESCRIBED(FavoriteFTUEPrompt, Overlay);

}  // namespace Slots
