#pragma once

#include "game/slot/PausableStates.h"
#include "game/slot/paylines/PaylineControllerBase.h"

namespace Slots {

class CascadingReelManager;

// Shows the steps of a cascade. In each step the win is paid, the inner controller shows it, the winning
// symbols disappear, and new symbols fill the reels. Some states do nothing: they exist for listeners of
// `OnStateChanged`, which can hold the cascade there by pausing it.
class PaylineControllerCascade : public PaylineControllerBase {
public:
    using CascadingPaylineResultList = SpinModel::List<SpinModel::CascadingPaylineResult>;

    enum class State {
        Idle,
        Begin,
        CascadeBegin,
        CascadePayout,
        CascadePayoutDone,
        CascadePreWins,
        CascadeWins,
        CascadeWinsDone,
        CascadeDestroy,
        CascadeDestroyDone_1,
        CascadeDestroyDone_2,
        CascadeShift,
        CascadeShiftDone,
        CascadeIncrement,
        Done,
        Reset
    };
    Engine::Event<State> OnStateChanged, OnStateEntered;
    State CurrentState() const { return _states.Current(); }

    void Initialize(SlotGame* argSlotGame, float argDefaultCycleTime) override;
    void SetupCascadingPaylines(const CascadingPaylineResultList& argCascadingPaylineResults);
    void SetupPaylines(const PaylineResultList&) override;  // not allowed; throws
    Engine::Routine ShowAllPaylines(PaylineResultList) override;
    Engine::Routine ShowPaylineWins(bool) override;  // shows all steps
    Engine::Routine ShowAllPaylineWins(bool argLoop) override { return ShowPaylineWins(argLoop); }
    void Skip() override;  // skips the wins of the current step
    void Reset() override;

    void Pause() override { _states.Pause(); }
    void Resume() override { _states.ResumeHeld(); }
    bool IsPaused() const override { return _states.IsPaused(); }

    int TotalCascadeCount = 0, CurrentCascadeIdx = 0;
    std::vector<std::vector<int>> GetCurrentCascadeWinningSymbolList() const;  // row numbers for each reel

private:
    void ChangeState(State newState) { _states.Change(newState); }
    void EnterState(State state);
    void SeqBegin();
    void SeqCascadeBegin();
    void SeqCascadePayout();
    Engine::Routine SeqCascadeWins();
    void SeqCascadeWinsDone();
    Engine::Routine SeqCascadeDestroy();
    Engine::Routine SeqCascadeShift();
    void CascadeIncrement();

    // States without any work.
    void SeqCascadePayoutDone() { ChangeState(State::CascadePreWins); }
    void SeqCascadePreWins() { ChangeState(State::CascadeWins); }
    void SeqCascadeDestroyDone_1() { ChangeState(State::CascadeDestroyDone_2); }
    void SeqCascadeDestroyDone_2() { ChangeState(State::CascadeShift); }
    void SeqCascadeShiftDone() { ChangeState(State::CascadeIncrement); }
    void SeqDone() { ChangeState(State::Reset); }

    Engine::Ref<PaylineControllerBase> paylineControllerInternal;
    AUTHORED(PaylineControllerCascade, paylineControllerInternal)

    PausableStates<State> _states{this, OnStateChanged, OnStateEntered,
                                  &PaylineControllerCascade::EnterState};
    std::vector<std::shared_ptr<SpinModel::CascadingPaylineResult>> cascadingPaylineResults;
    Engine::Ref<CascadingReelManager> cascadingReelManager;
    Engine::RoutineHandle _wins;
};

}  // namespace Slots
