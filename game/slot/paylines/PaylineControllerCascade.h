#pragma once

#include "game/slot/PausableStates.h"
#include "game/slot/paylines/PaylineControllerBase.h"

namespace Slots {

class CascadingReelManager;

// Shows the steps of a cascade: each is paid, its wins are shown by the inner controller, its winning symbols
// go, and the reels fill up again. The states that do nothing are there for listeners, who hold the cascade
// by pausing it on `OnStateChanged`.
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
    void SetupPaylines(const PaylineResultList&) override;  // it throws
    Engine::Routine ShowAllPaylines(PaylineResultList) override;
    Engine::Routine ShowPaylineWins(bool) override;  // all steps
    Engine::Routine ShowAllPaylineWins(bool argLoop) override { return ShowPaylineWins(argLoop); }
    void Skip() override;  // the wins of this step
    void Reset() override;

    void Pause() override { _states.Pause(); }
    void Resume() override { _states.ResumeHeld(); }
    bool IsPaused() const override { return _states.IsPaused(); }

    int TotalCascadeCount = 0, CurrentCascadeIdx = 0;
    std::vector<std::vector<int>> GetCurrentCascadeWinningSymbolList() const;  // rows, by reel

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

    // These only move on.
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
