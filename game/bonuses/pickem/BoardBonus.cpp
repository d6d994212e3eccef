/*
 * Carries a bonus through its states around a single board. BonusStart enters Intro, a derived
 * class shows the board in Picking, and the callback from WhenBoardHasHidden moves on to Outro,
 * which ends the bonus through BonusEnd. Ending passes through Resetting and EnterReset back to
 * Idling before the total is reported.
 */
#include "game/bonuses/pickem/BoardBonus.h"

#include "engine/object/Described.h"
#include "engine/scene/World.h"
#include "game/machine_view/BottomBarController.h"
#include "game/machine_view/GameViewUIController.h"
#include "game/machine_view/GameViewWins.h"
#include "game/slot/SlotGame.h"
#include "game/slot/SlotGod.h"
#include "game/spin_service/model/SpinResult.h"
#include "game/state/GameState.h"

namespace Slots {

using Engine::Component;
DESCRIBED(BoardBonus, Component);

// EnterReset is virtual, so the override of a derived class already runs here, before MakeBoard
// has returned the board.
void BoardBonus::KeepBoard(BaseDialog& board) {
    _board = &board;
    ChangeState(PickemStates::Resetting);
    EnterReset();
    SlotGod::SlotMachineExitedCallback.Add(this, &BoardBonus::SlotMachineExitedCallback);
}

void BoardBonus::SlotMachineExitedCallback() {
    SlotGod::SlotMachineExitedCallback.RemoveListenersOf(this);
    if (_board) Engine::Destroy(&_board->Host());
}

void BoardBonus::BonusStart() {
    Started();
    ChangeState(PickemStates::Intro);
}

void BoardBonus::EnterState(PickemStates state) {
    switch (state) {
        case PickemStates::Idling:
        case PickemStates::Resetting: return;
        case PickemStates::Intro: return EnterIntro();
        case PickemStates::Picking: _board->Host().SetActive(true); return EnterPicking();
        case PickemStates::Outro: return BonusEnd();
    }
}

std::function<void()> BoardBonus::WhenBoardHasHidden() {
    return Tied(this, [this] {
        _board->Host().SetActive(false);
        ChangeState(PickemStates::Outro);
    });
}

// `Ended` comes last, because it starts the next bonus, which may change the spin button again.
void BoardBonus::BonusEnd() {
    // A further call after the end finds Idling and returns, so Ended is not raised again.
    if (CurrentState() == PickemStates::Idling) return;
    // Read before EnterReset, where a derived class may drop the result that the total comes from,
    // as PickemBonus does.
    const std::uint64_t total = TotalWin();
    ChangeState(PickemStates::Resetting);
    EnterReset();
    if (const auto view = GameViewUIController::Instance(); view && view->BottomBarController()) {
        view->BottomBarController()->SetSpinButtonState(
            TheGameState().IsAutoSpinMode ? SpinButtonState::AutoSpin : SpinButtonState::Normal);
    }
    Ended(total);
}

void BoardBonus::EnterReset() { ChangeState(PickemStates::Idling); }

}  // namespace Slots
