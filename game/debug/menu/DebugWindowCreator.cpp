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

// The way into the menu. Its button shows in the lobby and in a machine at rest, while no dialog is open:
// closing the menu gives the machine a new spin service, which a running spin would not survive.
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

// Marks what an author has put into a scene for his own eyes: no program shows it.
class DebugObject : public Component {
public:
    void OnCreated() override { Engine::Destroy(&Host()); }
};
DESCRIBED(DebugObject, Component);

}  // namespace Slots
