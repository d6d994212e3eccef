#include "engine/animation/Animator.h"
#include "engine/object/Described.h"
#include "game/machine_view/GameViewBonusSpins.h"
#include "game/machine_view/GameViewUIController.h"

namespace Slots {

// Tells the animator on the same object whether free spins are played, because they have their own lighting.
class FreeSpinLight : public Engine::Component {
public:
    void OnStarted() override {
        const auto view = GameViewUIController::Instance();
        if (!view) return;
        view->BonusSpins()->ShowFreeSpinUI.Add(this, &FreeSpinLight::Show);
        Show(view->BonusSpins()->IsFreeSpinning());
    }

private:
    void Show(bool isLit) { _animator->SetBool("FreeSpins", isLit); }

    Engine::Ref<Engine::Animator> _animator;
    AUTHORED(FreeSpinLight, _animator)
};
DESCRIBED(FreeSpinLight, Engine::Component);

}  // namespace Slots
