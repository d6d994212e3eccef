/*
 * Dresses the game view for a ride and restores it afterwards, through two handlers given to the
 * FramesBonus object at the end. The set-up handler subscribes to the state changes of the bonus,
 * which then set music and spin button anew for each spin. The end handler removes that
 * subscription and chooses the look of the bar by whether free spins or auto-spin go on.
 */
#include "game/bonuses/expanding_reels/ExpandingReelsBonus.h"
#include "game/free_spins/FreeSpinBonus.h"
#include "game/machine_view/BonusFrame.h"
#include "game/machine_view/BottomBarController.h"
#include "game/machine_view/GameViewAudio.h"
#include "game/machine_view/GameViewBonusSpins.h"
#include "game/machine_view/GameViewUIController.h"
#include "game/machine_view/SpinButtonState.h"
#include "game/state/GameState.h"

// The bars during a ride. They do not show how many spins are left, which would give away when the ride ends.
namespace Slots {
namespace {

void StartRideMusic(GameViewUIController& view) {
    // Inside free spins the ride plays their "Scatter" music.
    view.Audio()->StartThemeMusic(view.BonusSpins()->FreeSpinBonus() ? "Scatter" : "");
}

void DozuzozuvRespinBonusStateChanged(GameViewUIController& view, ExpandingReelsBonus::FreeSpinStates state) {
    if (state == ExpandingReelsBonus::FreeSpinStates::SpinningFinished)
        view.BonusSpins()->StartUpdateFromFreeSpinBonus();
    if (state != ExpandingReelsBonus::FreeSpinStates::Spinning) return;
    StartRideMusic(view);
    if (TheGameState().IsAutoSpinMode) return;  // the button goes on offering to stop auto-spin
    view.BottomBarController()->SetSpinButtonState(SpinButtonState::Stop);
    view.BottomBarController()->SetSpinButtonEnabled(true);
}

void StartDozuzozuvRespins(GameViewUIController& view, ExpandingReelsBonus& bonus) {
    view.BonusSpins()->StartBonusSpins(bonus);
    // The listener is registered under the view, which is the key that the end handler removes it
    // by.
    bonus.StateChanged.Add(&view, [&view](auto state) { DozuzozuvRespinBonusStateChanged(view, state); });
    bonus.SetPaylineAnimType(PaylineManager::PaylineAnimationType::FreeSpins);
    view.BonusSpins()->SetFreeSpinUIControlOverride(true);
    view.BonusSpins()->SetIsFreeSpinning(true);
    StartRideMusic(view);  // already while the lift goes up

    BottomBarController& bar = *view.BottomBarController();
    // Under auto-spin the button keeps its action, just as the state handler leaves its look
    // alone.
    if (!TheGameState().IsAutoSpinMode)
        bar.OverrideSpinButtonAction(Engine::Tied(&bonus, [&bonus] { bonus.FastStop(); }));
    bar.SpinsLeftModule->SetActive(false);
    view.BonusSpins()->ShowSpinButtonUnlessFreeSpinningOrAutoSpinning(SpinButtonState::Stop);
}

void HandleDozuzozuvRespinBonusEnded(GameViewUIController& view, ExpandingReelsBonus& bonus) {
    // Each ride adds the listener again, so one left behind would handle every state twice in the
    // next ride.
    bonus.StateChanged.RemoveListenersOf(&view);
    BottomBarController& bar = *view.BottomBarController();
    const bool isInFreeSpins = view.BonusSpins()->FreeSpinBonus();
    bar.SpinsLeftModule->SetActive(isInFreeSpins);
    // Free spins win over auto-spin: with both on, the button shows FreeSpin and is disabled
    // below.
    bar.SetSpinButtonState(isInFreeSpins                   ? SpinButtonState::FreeSpin
                           : TheGameState().IsAutoSpinMode ? SpinButtonState::AutoSpin
                                                           : SpinButtonState::Normal);
    bar.SetSpinButtonEnabled(!isInFreeSpins);
}

const FramesBonus<ExpandingReelsBonus> rideFrame({
    .paysItsSpin = true,
    .booksOnlyWhenLast = true,
    .atSetUp = StartDozuzozuvRespins,
    .atEnd = HandleDozuzozuvRespinBonusEnded,
});

}  // namespace
}  // namespace Slots
