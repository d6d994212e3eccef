/*
 * Connects the bottom bar and the bonus spin display to a running bonus. The start function hands
 * the spin button to the bonus and listens to its state changes and spin starts; from then on each
 * change of state decides whether the button can be pressed. The end function takes the listeners
 * off and gives the bar back to normal or automatic play. Both are registered through one static
 * object at the end.
 */
#include "game/audio/AudioManager.h"
#include "game/bonuses/multi_machine/ZandrelBonus.h"
#include "game/machine_view/BonusFrame.h"
#include "game/machine_view/BottomBarController.h"
#include "game/machine_view/GameViewBonusSpins.h"
#include "game/machine_view/GameViewUIController.h"
#include "game/machine_view/LastWinController.h"
#include "game/machine_view/SpinButtonState.h"
#include "game/spin_service/model/ZandrelBonus.h"
#include "game/state/GameState.h"

// The bars during the `ZandrelBonus`.
namespace Slots {
namespace {

// States without a case leave the bar as it is, so the button keeps what the last handled state
// gave it.
void ZandrelFreeSpinBonusStateChanged(GameViewUIController& view, const ZandrelBonus& bonus) {
    using enum ZandrelBonus::FreeSpinStates;
    BottomBarController& bar = *view.BottomBarController();
    switch (bonus.CurrentState()) {
        case Spinning:
        case SpinningStopping: return bar.SetSpinButtonEnabled(true);
        case SpinningFinished: return view.BonusSpins()->StartUpdateFromFreeSpinBonus();
        // `MachineActivated` may be empty, and comparing with `true` counts empty as no
        // activation. The button is therefore off only when this spin unlocks a machine.
        case RewardPaylines: return bar.SetSpinButtonEnabled(bonus.CurrentSpin()->MachineActivated != true);
        case UnlockingMachine: return bar.SetSpinButtonEnabled(false);
        case Outro: return AudioManager::Instance()->MusicStop();
        default: return;
    }
}

void StartFreeZandrelSpins(GameViewUIController& view, ZandrelBonus& bonus) {
    view.BonusSpins()->StartBonusSpins(bonus);
    BottomBarController& bar = *view.BottomBarController();
    bar.SetSpinButtonState(SpinButtonState::Stop);
    bar.OverrideSpinButtonAction(Engine::Tied(&bonus, [&bonus] { bonus.FastStop(); }));
    bonus.SetPaylineAnimType(PaylineManager::PaylineAnimationType::FreeSpins);
    // The listeners are filed under `view`, which is the key by which the end function finds them
    // again.
    bonus.StateChanged.Add(&view, [&](auto) { ZandrelFreeSpinBonusStateChanged(view, bonus); });
    bonus.SpinStarted.Add(
        &view, [&] { view.BonusSpins()->FreeSpinsUpdated(bonus.SpinsRemaining(), bonus.SpinCount(), 1); });
    view.BonusSpins()->SetIsFreeSpinning(true);
    view.BonusSpins()->ShowSpinButtonUnlessFreeSpinningOrAutoSpinning(SpinButtonState::Stop);
}

void HandleZandrelBonusEnded(GameViewUIController& view, ZandrelBonus& bonus) {
    // Without this, the next run of the bonus would add a second pair of listeners and handle each
    // change twice.
    bonus.StateChanged.RemoveListenersOf(&view);
    bonus.SpinStarted.RemoveListenersOf(&view);
    BottomBarController& bar = *view.BottomBarController();
    bar.SpinsLeftModule->SetActive(false);
    bar.SetSpinButtonState(TheGameState().IsAutoSpinMode ? SpinButtonState::AutoSpin
                                                         : SpinButtonState::Normal);
    bar.SetSpinButtonEnabled(true);
}

const FramesBonus<ZandrelBonus> zandrelFrame({
    .atSetUp = StartFreeZandrelSpins,
    .atEnd = HandleZandrelBonusEnded,
});

}  // namespace
}  // namespace Slots
