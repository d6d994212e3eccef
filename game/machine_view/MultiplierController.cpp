/*
 * Shows or hides the multiplier display as free spins begin and end, and updates its text with
 * each report about them. It listens to two events of the bonus spins while it is enabled, and
 * both of them lead to `Tell`.
 */
#include "engine/object/Described.h"
#include "engine/ui/Label.h"
#include "game/core/text/Format.h"
#include "game/machine_view/GameViewBonusSpins.h"
#include "game/machine_view/GameViewUIController.h"

namespace Slots {
namespace {

// Shows the multiplier for the wins of free spins.
class MultiplierController : public Engine::Component {
public:
    void OnEnabled() override {
        const auto view = GameViewUIController::Instance();
        if (!view) return;
        view->BonusSpins()->ShowFreeSpinUI.Add(this, &MultiplierController::ShowFreeSpinUI);
        view->BonusSpins()->FreeSpinsUpdated.Add(this, &MultiplierController::FreeSpinsUpdated);
    }
    void OnDisabled() override {
        // The view may be gone by now, and then there is nothing left to unsubscribe from.
        const auto view = GameViewUIController::Instance();
        if (!view) return;
        view->BonusSpins()->ShowFreeSpinUI.RemoveListenersOf(this);
        view->BonusSpins()->FreeSpinsUpdated.RemoveListenersOf(this);
    }

private:
    void ShowFreeSpinUI(bool show) {
        // Starts at 1 only if the module was hidden. Another call with true during the free spins
        // keeps the multiplier on display.
        if (show && !MultiplierModule->IsActive()) Tell(1);
        MultiplierModule->SetActive(show);
    }
    void FreeSpinsUpdated(int, int, float multiplier) { Tell(multiplier); }
    void Tell(float multiplier) {
        MultiplierText->SetText(Format(MultiplierFormat, multiplier));
        // A multiplier of 1 hides the badge, 1.5 shows it.
        if (_badge) _badge->SetActive(multiplier > 1);
    }

    std::string MultiplierFormat = "MULTIPLIER = {0}x";
    Engine::Ref<Engine::Label> MultiplierText;
    Engine::Ref<Engine::SceneObject> MultiplierModule;
    Engine::OptionalRef<Engine::SceneObject> _badge;  // inside the module; hidden while the multiplier is 1
    AUTHORED(MultiplierController, MultiplierFormat, MultiplierText, MultiplierModule, _badge)
};
DESCRIBED(MultiplierController, Engine::Component);

}  // namespace
}  // namespace Slots
