#include "engine/object/Described.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/World.h"
#include "game/machine_view/GameViewUIController.h"
#include "game/state/GameState.h"
#include "game/state/player/Credit.h"
#include "game/ui/dialogs/OverlayManager.h"
#include "game/ui/dialogs/Overlays.h"

namespace Slots {

using Engine::Component;

// The button that opens the debug menu. It is visible in the lobby and in an idle machine, as long as no
// dialog is open. It must be hidden during a spin, because closing the menu gives the machine a new spin
// service.
class DebugWindowCreator : public Component {
public:
    void LoadDebugView() { Overlays::ShowDebugView(); }

    void OnLateFrame() override {
        const bool isAtRest =
            GameViewUIController::Instance() ? !IsAMachineBusy() : TheGameState().InLobbyScene();
        _debugMenuButton->SetActive(isAtRest && OverlayManager::Instance()->OverlayStack().empty());
    }

private:
    Engine::Ref<Engine::SceneObject> _debugMenuButton;

    AUTHORED(DebugWindowCreator, _debugMenuButton, LoadDebugView)
};
DESCRIBED(DebugWindowCreator, Component);

// Marks objects that help the author of a scene. They are removed in every version of the game.
class DebugObject : public Component {
public:
    void OnCreated() override { Engine::Destroy(&Host()); }
};
DESCRIBED(DebugObject, Component);

}  // namespace Slots
