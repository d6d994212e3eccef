/*
 * Runs after a spin while there is data for the week: it reports the day's progress and celebrates
 * the spin that completed the day. Each way through `Execute` ends in `ExecutionCompleted`, at
 * once if there is nothing to celebrate, otherwise when the overlay calls back.
 */
#include "engine/object/Described.h"
#include "game/analytics/AnalyticsDispatcher.h"
#include "game/lobby/hud/OnLobbyEntered.h"
#include "game/retention/week_of_wins/WelcomeBonusProgressTracker.h"
#include "game/slot/post_spin/IPostSpinProcess.h"
#include "game/state/GameState.h"
#include "game/state/rewards/WelcomeBonusData.h"
#include "game/ui/dialogs/Overlays.h"
#include "game/ui/retrieval/RetrievalIdentifier.h"

namespace Slots {

// Celebrates when a spin has reached the goal of the day in the week of wins.
class WeekOfWinsSpinProcess : public Engine::Component, public IPostSpinProcess {
public:
    bool ShouldExecute() const override { return TheGameState().WelcomeBonusData != nullptr; }
    void SetupForExecution() override {
        // Searches again as long as no tracker is held; without one, `Execute` skips the
        // celebration.
        if (!_progressTracker)
            _progressTracker = _progressBarRetrievalIdentifier->RetrieveObject<WelcomeBonusProgressTracker>();
    }
    void Execute() override;

private:
    std::shared_ptr<RetrievalIdentifier> _progressBarRetrievalIdentifier;
    AUTHORED(WeekOfWinsSpinProcess, _progressBarRetrievalIdentifier)

    Engine::Ref<WelcomeBonusProgressTracker> _progressTracker;
};
DESCRIBED(WeekOfWinsSpinProcess, Engine::Component);

void WeekOfWinsSpinProcess::Execute() {
    const auto week = TheGameState().WelcomeBonusData;
    const auto today = week ? week->GetCurrentWelcomeBonusWeekData() : nullptr;
    if (!today) return ExecutionCompleted(this);
    // Reads and clears the flag in one step, so that a completed day is celebrated by one spin
    // only.
    const bool hasCompleted = std::exchange(week->DayCompleted, false);
    // The two agree while the day is unfinished and on the spin that finishes it. On later spins
    // of a finished day the flag is false, so no further progress is sent.
    if (today->IsComplete() == hasCompleted)
        AnalyticsDispatcher::Dispatch(AnalyticsDispatcher::CreateWelcomeBonusProgressEvent(
            week->GetCurrentDayIndex(), today->Progress(), today->DaySpins));
    if (!today->IsComplete() || !hasCompleted || !_progressTracker) return ExecutionCompleted(this);

    _progressTracker->OnProgressTrackerFilledCompletely();
    OnLobbyEntered::OverrideFirstTimeEntered();
    Overlays::ShowCompletedWelcomeBonusOverlay(
        {}, Tied(this, [this] {
            // Checked again, because the tracker can disappear while the overlay is open.
            if (_progressTracker) _progressTracker->OnWelcomeBonusControllerClosedForCompletion();
            ExecutionCompleted(this);
        }));
}

}  // namespace Slots
