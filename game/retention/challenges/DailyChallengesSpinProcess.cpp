#include "engine/object/Described.h"
#include "game/machine_view/GameViewUIController.h"
#include "game/machine_view/SlotsEngine.h"
#include "game/retention/challenges/DailyChallengesToastManager.h"
#include "game/slot/post_spin/IPostSpinProcess.h"

namespace Slots {

// The spin has been shown: now is the time for the toasts that wait. Nobody waits for them.
class DailyChallengesSpinProcess : public Engine::Component, public IPostSpinProcess {
public:
    bool ShouldExecute() const override { return true; }
    bool ReportsCompletion() const override { return false; }

    void Execute() override {
        const auto view = GameViewUIController::Instance();
        if (!view) return;
        SlotsEngineGetCurrentGame()->BonusReady = false;
        if (view->bonusSequence != BonusSequence::Evaluating) SlotsEngineResume();
        DailyChallengesToastManager::Instance()->StartDailyChallengesToasts();
    }
};
DESCRIBED(DailyChallengesSpinProcess, Engine::Component);

}  // namespace Slots
