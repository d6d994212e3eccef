/*
 * Passes requests about the spin button, the bet and the reward meter on to the components that do
 * the work, and itself handles what concerns the bar as a whole. Free spins reach it through an
 * event of the view, to which it listens only while enabled. The paytable button depends on two
 * remembered flags, one set by the view and one by the daily challenges, which change
 * independently.
 */
#include "game/machine_view/BottomBarController.h"

#include "engine/object/Described.h"
#include "engine/scene/Content.h"
#include "engine/ui/Button.h"
#include "game/machine_view/BetController.h"
#include "game/machine_view/GameViewBonusSpins.h"
#include "game/machine_view/GameViewUIController.h"
#include "game/machine_view/LastWinController.h"
#include "game/machine_view/SpinButtonController.h"
#include "game/machine_view/rewards/RUrorBottomBarController.h"
#include "game/state/player/FTUEManager.h"
#include "game/state/rewards/RealWorldRewards.h"

namespace Slots {

using Engine::Component;
DESCRIBED(BottomBarController, Component);

static void Show(const std::vector<Engine::Ref<Engine::SceneObject>>& objects, bool isShown) {
    for (const auto& object : objects) object->SetActive(isShown);
}

Engine::Ref<BottomBarController> BottomBarController::Instance() {
    const auto view = GameViewUIController::Instance();
    return view ? view->BottomBarController() : nullptr;
}

void BottomBarController::OnStarted() {
    EnableFtueObjects(FTUEManager::Instance().FunnelSpinButton());
    Show(_vipRoomOn, false);
    Show(_vipRoomOff, true);
    // The module starts hidden; `FreeSpinModeChanged` shows it when free spins begin.
    SpinsLeftModule->SetActive(false);
    RealWorldRewardUtils::SpinCounted.Add(this, &BottomBarController::SendRurorToChest);
}

void BottomBarController::OnEnabled() {
    // Paired with the removal in `OnDisabled`, so that enabling the bar again doesn't leave two
    // listeners.
    if (const auto view = GameViewUIController::Instance())
        view->BonusSpins()->ShowFreeSpinUI.Add(this, &BottomBarController::FreeSpinModeChanged);
}
// The view is looked up again and tested, because it may no longer exist when the bar is disabled.
void BottomBarController::OnDisabled() {
    if (const auto view = GameViewUIController::Instance())
        view->BonusSpins()->ShowFreeSpinUI.RemoveListenersOf(this);
}

void BottomBarController::InitializeBottomController() {
    // The view is used without a test here, since it is the view that makes this call.
    const auto view = GameViewUIController::Instance();
    _paytableButton->OnClick().Add(view.Get(), &GameViewUIController::ShowPaytableOverlay);
    view->SetButtonStatesAction.Add(this, &BottomBarController::AllButtonsEnabled);
}
void BottomBarController::AllButtonsEnabled(bool enabled) {
    // The view's wish is remembered even while a notice overrides it, so that it can be applied
    // later.
    _allButtonsEnabled = enabled;
    _paytableButton->SetInteractable(enabled && !_dailyChallengesShowing);
}
void BottomBarController::SetDailyChallengesShowing(bool isShowing) {
    _dailyChallengesShowing = isShowing;
    // Passing the remembered flag back in returns the button to what the view last asked for. If
    // the view disabled the buttons during a notice, the end of the notice doesn't enable this
    // one.
    AllButtonsEnabled(_allButtonsEnabled);
}

void BottomBarController::FreeSpinModeChanged(bool freeSpinning) {
    // Only the start of free spins sets the state here; at their end it is left as it is.
    if (freeSpinning) SetSpinButtonState(SpinButtonState::FreeSpin);
    if (SpinMaxButton) SpinMaxButton->Host().SetActive(!freeSpinning);
    SpinsLeftModule->SetActive(freeSpinning);
}

void BottomBarController::EnableFtueObjects(bool enable) { Show(_ftueBlockerObjects, enable); }

// ---- The parts of the bar ----

void BottomBarController::SetSpinButtonState(SpinButtonState state) {
    _spinController->SetButtonState(state);
}
void BottomBarController::SetSpinButtonEnabled(bool enabled) {
    _spinController->SetSpinButtonEnabled(enabled);
}
void BottomBarController::OverrideSpinButtonAction(std::function<void()> spinButtonOverride) {
    _spinController->OverrideButtonAction(std::move(spinButtonOverride));
}

void BottomBarController::SetBetIndex(std::int32_t betIndex) { _betController->SetBetIndex(betIndex); }
void BottomBarController::SetMaxBet() { _betController->SetMaxBet(); }
void BottomBarController::UpdateBetUI() { _betController->UpdateBetValue(); }
void BottomBarController::EnableBetUI(bool enabled) { _betController->EnableBetting(enabled); }
void BottomBarController::AutoAdjustBet() { _betController->AutoAdjustBet(); }

void BottomBarController::SendRurorToChest() {
    // The reward meter is optional; without it, this method and the three below do nothing.
    if (_rewardMeter) _rewardMeter->SendRurorToChest();
}

void BottomBarController::SendRurorToTopBar() {
    if (_rewardMeter) _rewardMeter->SendRurorToTopBar();
}

void BottomBarController::UpdateRUrorValues() {
    if (_rewardMeter) _rewardMeter->UpdateRDubValues();
}

void BottomBarController::RefreshRuror() {
    if (_rewardMeter) _rewardMeter->RefreshRuror();
}

}  // namespace Slots
