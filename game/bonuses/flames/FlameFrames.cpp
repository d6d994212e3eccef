/*
 * Keeps the win panel and the spin button in step with the flame game, once for the game as a
 * bonus of its own and once for the game within free spins. Two frame objects hold a set-up and an
 * end function: set-up adds listeners to the game's StateChanged with the view as their key, and
 * the end function removes them by that key. Both add the payout to the total win at FinalResult,
 * and they differ in how they treat the button and the panel.
 */
#include "game/bonuses/flames/FlameBonuses.h"
#include "game/bonuses/flames/FlameGameController.h"
#include "game/core/numbers/Numbers.h"
#include "game/machine_view/BonusFrame.h"
#include "game/machine_view/BottomBarController.h"
#include "game/machine_view/GameViewBonusSpins.h"
#include "game/machine_view/GameViewUIController.h"
#include "game/machine_view/GameViewWins.h"
#include "game/machine_view/LastWinController.h"
#include "game/machine_view/SpinButtonState.h"
#include "game/slot/BonusController.h"
#include "game/state/GameState.h"

// The bars during the flame game.
namespace Slots {
namespace {

using FlameState = FlameGameController::State;

void FollowFlameGame(GameViewUIController& view, FlameGameController& game) {
    game.StateChanged.Add(&view, [&](FlameState state) {
        // The payout is read here because the game drops its result in Reset, after which
        // TotalPayout() is 0.
        if (state == FlameState::FinalResult)
            view.BottomBarController()->LastWinController->IncrementTotalWin(game.TotalPayout());
    });
}

void FlameGameStateChanged(GameViewUIController& view, FlameGameController& game, FlameState state) {
    BottomBarController& bar = *view.BottomBarController();
    if (state == FlameState::Intro) {
        bar.SetSpinButtonEnabled(false);
        view.BonusSpins()->FreeSpinsUpdated(0, 0, 1);
    }
    // While another triggered bonus is waiting, the button stays as it is, disabled since Intro.
    if (state != FlameState::Outro || !game.Machine().BonusController().TriggeredBonuses().empty()) return;
    bar.SetSpinButtonState(TheGameState().IsAutoSpinMode ? SpinButtonState::AutoSpin
                                                         : SpinButtonState::Normal);
    bar.SetSpinButtonEnabled(true);
}

// After the flame game the panel shows the total of the free spins again, without the lines of this spin,
// which are still to be shown.
void FreeSpinFlameGameStateChanged(GameViewUIController& view, const FlameFreeSpinBonus& bonus,
                                   FlameState state) {
    if (state == FlameState::Outro) view.BottomBarController()->SetSpinButtonEnabled(true);
    if (state != FlameState::PostOutro) return;
    // TotalReward includes the lines of this spin, so they are taken out: with a total of 500 and
    // lines worth 120, the converted 380 is added to the win of the spin.
    const std::uint64_t toCome = FreeSpinBonus::CalculateReward(bonus.CurrentSpin()->PaylineResults, {});
    view.BottomBarController()->LastWinController->UpdateLastWin(
        view.Wins()->WinOfSpin() + GameUtils::Convert(bonus.GetFreeSpinBonusState().TotalReward - toCome));
}

// The listeners hold references to the view and to the game or bonus, so they must be removed
// before either goes away.
void LeaveFlameGame(GameViewUIController& view, auto& bonus) {
    bonus.FlameGameController().StateChanged.RemoveListenersOf(&view);
}

const FramesBonus<FlameBonus> flameFrame({
    .atSetUp =
        [](GameViewUIController& view, FlameBonus& bonus) {
            FlameGameController& game = bonus.FlameGameController();
            FollowFlameGame(view, game);
            game.StateChanged.Add(&view, [&](FlameState state) { FlameGameStateChanged(view, game, state); });
            view.BottomBarController()->SetSpinButtonState(SpinButtonState::Normal);
            view.BottomBarController()->SetSpinButtonEnabled(false);
        },
    .atEnd = LeaveFlameGame<FlameBonus>,
});

const FramesBonus<FlameFreeSpinBonus> flameFreeSpinsFrame({
    .atSetUp =
        [](GameViewUIController& view, FlameFreeSpinBonus& bonus) {
            FollowFlameGame(view, bonus.FlameGameController());
            bonus.FlameGameController().StateChanged.Add(
                &view, [&](FlameState state) { FreeSpinFlameGameStateChanged(view, bonus, state); });
        },
    .atEnd = LeaveFlameGame<FlameFreeSpinBonus>,
});

}  // namespace
}  // namespace Slots
