/*
 * Starts the waiting challenge toasts after a spin, through two entrances that share one function:
 * an event for the fixed sequence of steps, and a component for sequences defined by content. Both
 * return without waiting for the toasts.
 */
#include "game/retention/challenges/DailyChallengesSpinEvent.h"

#include "engine/object/Described.h"
#include "game/machine_view/GameViewBonuses.h"
#include "game/machine_view/GameViewUIController.h"
#include "game/retention/challenges/DailyChallengesToastManager.h"
#include "game/slot/SlotsEngine.h"
#include "game/slot/post_spin/IPostSpinProcess.h"

namespace Slots {

static void ShowChallengeToastsAfterSpin() {
    const auto view = GameViewUIController::Instance();
    if (!view) return;
    // While the bonus sequence is still being evaluated, the engine is not resumed from here; the
    // toasts start in either case.
    if (view->Bonuses()->bonusSequence != BonusSequence::Evaluating) SlotsEngineResume();
    DailyChallengesToastManager::Instance()->StartDailyChallengesToasts();
}

void DailyChallengesSpinEvent::StartEvent(std::function<void()> finished) {
    // The base class has to receive the callback before `FinishEvent` is called below.
    PostSpinEvent::StartEvent(std::move(finished));
    ShowChallengeToastsAfterSpin();
    FinishEvent();
}

// Starts the toasts in machines where content defines the order of the steps after a spin.
class DailyChallengesSpinProcess : public Engine::Component, public IPostSpinProcess {
public:
    bool ShouldExecute() const override { return true; }
    // `Execute` is given no callback, so it has no means to report an end.
    bool ReportsCompletion() const override { return false; }
    void Execute() override { ShowChallengeToastsAfterSpin(); }
};
DESCRIBED(DailyChallengesSpinProcess, Engine::Component);

}  // namespace Slots
