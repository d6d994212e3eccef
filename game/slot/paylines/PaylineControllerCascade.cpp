/*
 * Runs a cascade as a chain of states: EnterState does or starts the work of a state, which ends
 * by changing to the next one, until Idle. ShowPaylineWins starts the chain at Begin, and
 * CascadeIncrement leads back to CascadeBegin while steps are left. The results have to be
 * supplied before each display, because the Reset state at the end of the chain clears them.
 * CurrentCascadeIdx selects the step for the payout, the inner controller and the cells to
 * destroy.
 */
#include "game/slot/paylines/PaylineControllerCascade.h"

#include "engine/object/Described.h"
#include "game/reels/cascading/CascadingReelManager.h"
#include "game/slot/SlotGame.h"
#include "game/slot/paylines/PaylineManager.h"

namespace Slots {

DESCRIBED(PaylineControllerCascade, PaylineControllerBase);

void PaylineControllerCascade::Initialize(SlotGame* argSlotGame, float argDefaultCycleTime) {
    _slotGame = argSlotGame;
    cascadingReelManager = dynamic_cast<CascadingReelManager*>(argSlotGame->ReelManager().Get());
    if (!cascadingReelManager) throw std::runtime_error("Cascades need cascading reels");
    paylineControllerInternal->Initialize(argSlotGame, argDefaultCycleTime);
}

// ---- Called by the payline manager ----

void PaylineControllerCascade::SetupCascadingPaylines(
    const CascadingPaylineResultList& argCascadingPaylineResults) {
    // A missing list counts as an empty one, for which SeqBegin goes straight to Done.
    cascadingPaylineResults = argCascadingPaylineResults.value_or(decltype(cascadingPaylineResults)());
    TotalCascadeCount = int(cascadingPaylineResults.size());
}

// The inner controller gets its paylines for each step from SeqCascadeWins instead.
void PaylineControllerCascade::SetupPaylines(const PaylineResultList&) {
    throw std::logic_error("forbidden");
}

Engine::Routine PaylineControllerCascade::ShowAllPaylines(PaylineResultList) {
    co_await Engine::EndOfFrame();
}

// Waits until the chain is back at Idle, so a pause in any state between also prolongs this
// routine.
Engine::Routine PaylineControllerCascade::ShowPaylineWins(bool) {
    ChangeState(State::Begin);
    while (CurrentState() != State::Idle) co_await Engine::NextFrame();
}

// The lines are hidden before their symbols disappear.
void PaylineControllerCascade::Skip() {
    paylineControllerInternal->Skip();
    // The handle is set only while the inner controller shows wins; in other states there is
    // nothing more to skip.
    if (!_wins) return;
    // The stopped routine no longer reaches its own change of state, so the change is made below.
    _wins.Stop();
    _slotGame->PaylineManager()->PaylineControllerLines_HideAllPaylineWins();
    ChangeState(State::CascadeWinsDone);
}

// Stops all routines, because a waiting step would otherwise continue without its results.
void PaylineControllerCascade::Reset() {
    StopRoutines();
    // A pause holds the states, so it has to end before the change below.
    _states.ResumeWithoutStateChange();
    ChangeState(State::Reset);
}

// ---- The steps ----

void PaylineControllerCascade::EnterState(State state) {
    switch (state) {
        case State::Idle: return;
        case State::Begin: return SeqBegin();
        case State::CascadeBegin: return SeqCascadeBegin();
        case State::CascadePayout: return SeqCascadePayout();
        case State::CascadePayoutDone: return SeqCascadePayoutDone();
        case State::CascadePreWins: return SeqCascadePreWins();
        case State::CascadeWins: _wins = StartRoutine(SeqCascadeWins()); return;
        case State::CascadeWinsDone: return SeqCascadeWinsDone();
        case State::CascadeDestroy: StartRoutine(SeqCascadeDestroy()); return;
        case State::CascadeDestroyDone_1: return SeqCascadeDestroyDone_1();
        case State::CascadeDestroyDone_2: return SeqCascadeDestroyDone_2();
        case State::CascadeShift: StartRoutine(SeqCascadeShift()); return;
        case State::CascadeShiftDone: return SeqCascadeShiftDone();
        case State::CascadeIncrement: return CascadeIncrement();
        case State::Done: return SeqDone();
        // Reached both from Done and from a call of Reset().
        case State::Reset:
            cascadingPaylineResults.clear();
            paylineControllerInternal->Reset();
            return ChangeState(State::Idle);
    }
}

void PaylineControllerCascade::SeqBegin() {
    CurrentCascadeIdx = 0;
    if (cascadingPaylineResults.empty()) return ChangeState(State::Done);
    _slotGame->PaylineManager()->PaylineControllerCascade_CascadingStarted();
    ChangeState(State::CascadeBegin);
}

void PaylineControllerCascade::SeqCascadeBegin() {
    _slotGame->PaylineManager()->PaylineControllerCascade_CascadeStarted();
    ChangeState(State::CascadePayout);
}

void PaylineControllerCascade::SeqCascadeWinsDone() {
    _slotGame->PaylineManager()->PaylineControllerCascade_CascadeWinCycleEnded();
    ChangeState(State::CascadeDestroy);
}

// The step is evaluated before the payline manager is told of the payout, and both happen before
// the wins are shown.
void PaylineControllerCascade::SeqCascadePayout() {
    _slotGame->EvaluateCascade(CurrentCascadeIdx);
    _slotGame->PaylineManager()->PaylineControllerCascade_CascadePayout();
    ChangeState(State::CascadePayoutDone);
}

Engine::Routine PaylineControllerCascade::SeqCascadeWins() {
    _slotGame->PaylineManager()->PrepareActiveSymbols();  // includes the symbols that have just fallen in
    paylineControllerInternal->SetupPaylines(
        cascadingPaylineResults.at(std::size_t(CurrentCascadeIdx))->PaylineResults);
    _slotGame->PaylineManager()->PaylineControllerCascade_CascadeWinCycleStarted();
    // A single pass without a loop, as the cascade has to go on afterwards.
    co_await paylineControllerInternal->ShowAllPaylineWins(false);
    // Cleared before the change, or a later Skip would send the cascade back to CascadeWinsDone.
    _wins = {};
    ChangeState(State::CascadeWinsDone);
}

Engine::Routine PaylineControllerCascade::SeqCascadeDestroy() {
    // The index still points to the step just shown, since it advances only in CascadeIncrement.
    cascadingReelManager->CascadeDestroy(GetCurrentCascadeWinningSymbolList());
    while (cascadingReelManager->IsCascading()) co_await Engine::NextFrame();
    cascadingReelManager->ResetSymbolPresentation();
    ChangeState(State::CascadeDestroyDone_1);
}

Engine::Routine PaylineControllerCascade::SeqCascadeShift() {
    cascadingReelManager->CascadeShift();
    while (cascadingReelManager->IsCascading()) co_await Engine::NextFrame();
    ChangeState(State::CascadeShiftDone);
}

void PaylineControllerCascade::CascadeIncrement() {
    _slotGame->PaylineManager()->PaylineControllerCascade_CascadeEnded();
    // With 3 steps, the indices 1 and 2 begin another step, and 3 ends the cascade. The manager
    // hears of the end of a step while the index still belongs to it.
    if (++CurrentCascadeIdx < TotalCascadeCount) return ChangeState(State::CascadeBegin);
    _slotGame->PaylineManager()->PaylineControllerCascade_CascadingEnded();
    ChangeState(State::Done);
}

// The result has one list for each reel, which is empty for a reel without winning cells.
std::vector<std::vector<int>> PaylineControllerCascade::GetCurrentCascadeWinningSymbolList() const {
    std::vector<std::vector<int>> cells(std::size_t(cascadingReelManager->ReelCount()));
    if (cascadingPaylineResults.empty()) return cells;
    // After the last step the index equals the number of steps, so it is limited to the last one.
    const auto& wins =
        cascadingPaylineResults[std::min(std::size_t(CurrentCascadeIdx), cascadingPaylineResults.size() - 1)]
            ->PaylineResults;
    if (!wins) return cells;
    for (const auto& win : *wins) {
        if (!win->Payline) continue;
        // Only the first SymbolCount reels win: a count of 3 with the rows {1, 1, 0, 2, 1} gives
        // the cells 1, 1 and 0 on the first three reels. Without a count, the win adds no cells.
        const auto count =
            std::min({std::size_t(win->SymbolCount.value_or(0)), win->Payline->size(), cells.size()});
        // Wins can share a cell, which is listed only once.
        for (std::size_t reel = 0; reel < count; ++reel)
            if (const auto row = (*win->Payline)[reel]; row && std::ranges::count(cells[reel], *row) == 0)
                cells[reel].push_back(*row);
    }
    return cells;
}

}  // namespace Slots
