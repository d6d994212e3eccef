/*
 * Runs a bonus in which the camera moves from the reels to a wheel, the player spins it, and a
 * dialog shows the prize. `Initialize` makes the dialog and looks for the wheel in the world, and
 * `AnimateBonus` then goes through the steps in order. It waits on flags for the player's spin,
 * for the end of a big win and for the closing of the dialog. The prize is settled by the result
 * before the wheel turns. Static objects at the top register the bonus and its hooks into the
 * machine's view.
 */
#include "game/bonuses/wheels/VedozOvAzazovBonus.h"

#include "engine/object/Described.h"
#include "engine/object/Log.h"
#include "engine/scene/World.h"
#include "game/bonuses/wheels/VedozOvAzazovBonusConfig.h"
#include "game/bonuses/wheels/VedozOvAzazovBonusDialogEnd.h"
#include "game/bonuses/wheels/VedozOvAzazovBonusWheel.h"
#include "game/bonuses/wheels/VedozOvAzazovCameraController.h"
#include "game/core/numbers/Numbers.h"
#include "game/machine_view/BonusFrame.h"
#include "game/machine_view/BottomBarController.h"
#include "game/machine_view/GameViewUIController.h"
#include "game/machine_view/GameViewWins.h"
#include "game/machine_view/big_win/BigWinManager.h"
#include "game/reels/MathModelExtensions.h"
#include "game/slot/FeatureMappingAttribute.h"
#include "game/slot/ResultClaims.h"
#include "game/state/GameState.h"
#include "game/ui/dialogs/OverlayManager.h"
#include "game/ui/retrieval/RetrievalIdentifier.h"

namespace Slots {

DESCRIBED(VedozOvAzazovBonusAudioConfig, BaseMachineConfig);
DESCRIBED(VedozOvAzazovBonusConfig, BaseMachineConfig);
DESCRIBED(VedozOvAzazovBonus, SimpleBonus);

static const FeatureMappingAttribute<VedozOvAzazovBonusConfig, VedozOvAzazovBonus> vedozMapping;
static const ClaimsBonus<VedozOvAzazovBonus> vedozClaim(BonusStep::VedozOvAzazov,
                                                        &SpinModel::SpinResult::VedozOvAzazovResult,
                                                        &VedozOvAzazovBonus::SetResult);
// The view's spin button is borrowed for the bonus: `atSetUp` gives it a new action, and `atEnd`
// restores the look that fits the current mode, automatic or normal.
static const FramesBonus<VedozOvAzazovBonus> vedozFrame({
    .atMachineReady = [](GameViewUIController& view,
                         VedozOvAzazovBonus& bonus) { bonus.HoldButtonsDuringIntro(view); },
    .atSetUp = [](GameViewUIController& view, VedozOvAzazovBonus& bonus) { bonus.TakeSpinButton(view); },
    .atEnd =
        [](GameViewUIController& view, VedozOvAzazovBonus&) {
            view.BottomBarController()->SetSpinButtonState(
                TheGameState().IsAutoSpinMode ? SpinButtonState::AutoSpin : SpinButtonState::Normal);
        },
});

void VedozOvAzazovBonus::Initialize(SlotGame& slotGame, std::shared_ptr<SpinModel::MathModel> mathModel,
                                    std::shared_ptr<BaseMachineConfig> config) {
    _slotGame = &slotGame;
    // The cast is unchecked and relies on the mapping above, which pairs this bonus with this
    // config class.
    _config = std::static_pointer_cast<VedozOvAzazovBonusConfig>(config);
    _dialogEnd = &MakePart(*_config->DialogEnd);
    _dialogEnd->Initialize(&slotGame);
    _dialogEnd->OnHidingFinished.Add(this, [this] { _didUserCollect = true; });
    // This must come last, as `FindWheel` uses the machine and the config, and gives the dialog to
    // the sounds.
    FindWheel(*mathModel);
}

void VedozOvAzazovBonus::FindWheel(const SpinModel::MathModel& mathModel) {
    const auto evaluation = MathModelExtensions::GetEvaluation<SpinModel::VedozOvAzazovEvaluation>(mathModel);
    auto* const wheel = Engine::TheWorld().FindComponent<VedozOvAzazovBonusWheel>();
    _cameraController = Engine::TheWorld().FindComponent<VedozOvAzazovCameraController>();
    _lookUpIndicator = Engine::TheWorld().FindComponent<VedozOvAzazovLookUpIndicator>();
    // `_wheel` is set only below this line, so a wheel that is set implies a camera controller and
    // an indicator. `AnimateBonus` relies on that and tests the wheel alone. The camera controller
    // may be set without a wheel.
    if (!evaluation || !wheel || !_cameraController || !_lookUpIndicator) return;
    _cameraController->TakeAlong(_slotGame->Host());
    _wheel = wheel;
    _wheel->Initialize(_config, *evaluation);
    _audioController = std::make_unique<VedozOvAzazovAudioController>(_config);
    _audioController->RegisterEvents(*_wheel, *_cameraController, *_dialogEnd);
}

// ---- With the machine's view ----

void VedozOvAzazovBonus::HoldButtonsDuringIntro(GameViewUIController& view) {
    // Needs only the camera controller, so the buttons are held during the intro even if the wheel
    // itself could not be set up.
    if (!_cameraController) return;
    _cameraController->BeginIntroTransitionToReels.Add(&view, [&view] { view.SetAllButtonStates(false); });
    _cameraController->FinishedIntroTransitionToReels.Add(&view, [&view] {
        // If a spin is already under way when the intro ends, the buttons stay as they are, since
        // enabling them would interfere with that spin.
        if (!view.IsSpinning()) view.SetAllButtonStates(true);
    });
}

void VedozOvAzazovBonus::TakeSpinButton(GameViewUIController& view) {
    const auto bar = view.BottomBarController();
    bar->SetSpinButtonState(SpinButtonState::Normal);
    bar->SetSpinButtonEnabled(true);
    bar->OverrideSpinButtonAction(Tied(this, [this, bar] {
        // The press is noted first, then the button shows "Stop" and is locked, so one bonus takes
        // one press.
        DidSpinWheel();
        bar->SetSpinButtonState(SpinButtonState::Stop);
        bar->SetSpinButtonEnabled(false);
    }));
}

// ---- The bonus. If the wheel has no wedge for the prize, only the dialog is shown ----

void VedozOvAzazovBonus::BonusStart() {
    Host().SetActive(true);
    StartRoutine(AnimateBonus());
}

Engine::Routine VedozOvAzazovBonus::AnimateBonus() {
    // A result without an index asks for wedge -1. `HasWedge` must refuse that number, because
    // `Spin` below reads the index without a test.
    const bool hasWedge = _wheel && _wheel->HasWedge(Result.PrizeIndex.value_or(-1));
    if (hasWedge) {
        co_await _lookUpIndicator->RotateIn();
        co_await _cameraController->AnimateLookAtWheel();
        while (!_didUserStartSpin) co_await Engine::NextFrame();
        co_await _wheel->Spin(*Result.PrizeIndex);
        co_await OnBonusWheelLand();
    } else {
        Engine::LogError("The wheel has no wedge for its prize");
    }
    // The amount comes from the result and not from the wheel, so the player is shown the right
    // prize even when there was no spin.
    _dialogEnd->SetRewardValue(std::uint64_t(Payout()));
    _dialogEnd->Show();
    while (!_didUserCollect) co_await Engine::NextFrame();
    // The way back mirrors the way there, camera first and indicator second. It is skipped if the
    // camera never left the reels.
    if (hasWedge) {
        co_await _cameraController->AnimateLookAtReels();
        co_await _lookUpIndicator->RotateOut();
    }
    BonusEnd();
}

Engine::Routine VedozOvAzazovBonus::OnBonusWheelLand() {
    // The player gets time to see the wedge, and then any covering overlay must go, so that it
    // does not hide the celebration.
    co_await Engine::Seconds(_config->WaitTimeAfterWheelSpin);
    while (OverlayManager::Instance()->IsCovering()) co_await Engine::NextFrame();
    const auto& identifier = _config->BigWinRetrievalIdentifier;
    const Engine::Ref<BigWinManager> bigWins =
        identifier ? identifier->RetrieveObject<BigWinManager>() : nullptr;
    // The celebration needs both a big enough win and a manager that can be found. Otherwise the
    // flag stays false and the wait below ends at once.
    if (const ReelsResultType type = GetWheelResultType(); IsBigWin(type) && bigWins) {
        if (MachineState* machine = TheGameState().CurrentMachineState()) machine->LastWin = Payout();
        // The flag is raised before `Execute`, so that a celebration that completes within that
        // call can still lower it. The other way round, the wait below would never end.
        _isBigWinVisible = true;
        bigWins->ExecutionCompleted.Add(this, [this](IPostSpinProcess*) { _isBigWinVisible = false; });
        // The manager must know the type and amount of this win before it runs, or it would not
        // celebrate the wheel's prize.
        bigWins->OverrideReelResultType(type, Payout());
        bigWins->Execute();
    }
    // This follows the start of the celebration, not its end, which is awaited only afterwards.
    OnWheelDidStop();
    while (_isBigWinVisible) co_await Engine::NextFrame();
    // Without this, each further bonus would add one more listener to the same manager.
    if (bigWins) bigWins->ExecutionCompleted.RemoveListenersOf(this);
    // The celebration has enabled the spin button again.
    if (const auto bar = BottomBarController::Instance()) bar->SetSpinButtonEnabled(false);
}

ReelsResultType VedozOvAzazovBonus::GetWheelResultType() const {
    return GetVedozOvAzazovPayoutType(Payout());
}

// Rates a win against the current bet with the three limits of the config, given from the highest
// to the lowest. Without an amount it takes the last win of the reels, or 0 if there is no view.
// `GetWheelResultType` always passes the payout, so the fallback serves other callers.
ReelsResultType VedozOvAzazovBonus::GetVedozOvAzazovPayoutType(std::optional<std::int64_t> winAmount) const {
    const auto view = GameViewUIController::Instance();
    return ReelResultInfo::GetVedozOvAzazovWheelResultType(
        winAmount.value_or(view ? view->Wins()->PreviousReelsWin() : 0),
        GameUtils::Convert(_slotGame->CurrentBetAmount()),
        {_config->EpicWinMinMultiplier, _config->MegaWinMinMultiplier, _config->BigWinMinMultiplier});
}

void VedozOvAzazovBonus::BonusEnd() {
    // The flags are cleared before `Finish`, so that a bonus started from there on waits for the
    // player again instead of running through.
    _didUserStartSpin = _didUserCollect = false;
    Finish(Payout());
}

}  // namespace Slots
