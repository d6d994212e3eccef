#include "engine/object/Described.h"
#include "engine/ui/Label.h"
#include "game/core/text/Format.h"
#include "game/machine_view/GameViewUIController.h"

namespace Slots {
namespace {

// By what the wins of free spins are multiplied.
class MultiplierController : public Engine::Component {
public:
    void OnEnabled() override {
        const auto view = GameViewUIController::Instance();
        if (!view) return;
        view->ShowFreeSpinUI.Add(this, &MultiplierController::ShowFreeSpinUI);
        view->FreeSpinsUpdated.Add(this, &MultiplierController::FreeSpinsUpdated);
    }
    void OnDisabled() override {
        const auto view = GameViewUIController::Instance();
        if (!view) return;
        view->ShowFreeSpinUI.RemoveListenersOf(this);
        view->FreeSpinsUpdated.RemoveListenersOf(this);
    }

private:
    void ShowFreeSpinUI(bool show) {
        if (show && !MultiplierModule->IsActive()) MultiplierText->SetText(Format(MultiplierFormat, 1));
        MultiplierModule->SetActive(show);
    }
    void FreeSpinsUpdated(int, int, float multiplier) {
        MultiplierText->SetText(Format(MultiplierFormat, multiplier));
    }

    std::string MultiplierFormat = "MULTIPLIER = {0}x";
    Engine::Ref<Engine::Label> MultiplierText;
    Engine::Ref<Engine::SceneObject> MultiplierModule;
    AUTHORED(MultiplierController, MultiplierFormat, MultiplierText, MultiplierModule)
};
DESCRIBED(MultiplierController, Engine::Component);

}  // namespace
}  // namespace Slots
