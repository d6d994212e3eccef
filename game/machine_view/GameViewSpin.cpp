/*
 * Drives the spin loop as a chain of small steps. StartSpin() only announces the wish to spin;
 * StartSpinAction() decides what the press means, sends the request and only then takes the bet.
 * The shared _spinPhase moves to Requested here, to Answered when the spin message arrives, to
 * Evaluated in SpinFinished() and back to None in ReleaseControlFromSpinning(). With auto-spin on,
 * SpinProcessingFinished() schedules a wait that ends in StartSpin() again. WaitForNextRoutine
 * holds the one pending start, whether it comes from auto-spin or from a wallet that has to be
 * updated first.
 */
#include "engine/object/Log.h"
#include "engine/tasks/Task.h"
#include "game/analytics/AnalyticsDispatcher.h"
#include "game/backend/SlotsSpinServiceGamesparks.h"
#include "game/backend/SpinResultEnvelope.h"
#include "game/core/data/DataTable.h"
#include "game/core/data/VariableIds.h"
#include "game/machine_view/BottomBarController.h"
#include "game/machine_view/ClosingTime.h"
#include "game/machine_view/GameViewAudio.h"
#include "game/machine_view/GameViewBonusSpins.h"
#include "game/machine_view/GameViewBonuses.h"
#include "game/machine_view/GameViewJackpots.h"
#include "game/machine_view/GameViewProgress.h"
#include "game/machine_view/GameViewUIController.h"
#include "game/machine_view/GameViewWins.h"
#include "game/machine_view/SlotsCentralMessageDispatch.h"
#include "game/machine_view/TimeoutPrompt.h"
#include "game/machine_view/TopBarController.h"
#include "game/slot/ISpinsBonus.h"
#include "game/slot/SlotGameConfig.h"
#include "game/slot/SlotsEngine.h"
#include "game/slot/post_spin/PostSpinProcessor.h"
#include "game/spin_service/RequestSpinMessage.h"
#include "game/spin_service/model/SpinResult.h"
#include "game/state/GameConfigs.h"
#include "game/state/GameState.h"
#include "game/state/UIAction.h"
#include "game/state/player/Credit.h"
#include "game/state/player/FTUEManager.h"
#include "game/state/player/SlotsGSPlayerState.h"
#include "game/ui/dialogs/OverlayManager.h"
#include "game/ui/dialogs/Overlays.h"
#include "game/ui/widgets/ButtonDisableHandler.h"
#include "game/wins/jackpots/ProgressiveJackpotController.h"

// A spin from the press of the button to the result, and on to the next spin.
namespace Slots {

using PaylineAnimationType = PaylineManager::PaylineAnimationType;

// ---- Start ----

// The tutorial ends with the first press of the spin button.
void GameViewUIController::FinishTutorial() {
    _bottomBarController->EnableFtueObjects(false);
    AnalyticsDispatcher::Dispatch(AnalyticsDispatcher::CreateFTUEEvent("Spin", "Spin", "TapSpin", "1"));
    FTUEManager::Instance().NextFTUEPayload();
    FTUEManager::Instance().FinishFTUE();
}

// No bet is taken here. The max-bet button, the retry after settling and auto-spin come through
// here too, so the tutorial check applies to them as well.
void GameViewUIController::StartSpin() {
    if (FTUEManager::Instance().FunnelSpinButton()) FinishTutorial();
    SlotsCentralMessageDispatch::Instance()->DispatchIntention(SlotsCentralMessageDispatch::UI_START_SPIN);
}

void GameViewUIController::SpinMaxButtonPressed() {
    // The panel expects the index of the last bet, so 12 bet amounts give 11. A machine may have
    // no jackpot panel.
    if (const auto panel = _jackpots->JackpotPanel())
        panel->OnMaxBetPressed(int(TheGameState().BetAmounts.size()) - 1);
    // The bet has to be raised before the spin starts, because CanSpin() and TakeBet() read the
    // total bet at that moment.
    _bottomBarController->SetMaxBet();
    StartSpin();
}

// Returns true only if a new spin has been requested and paid for. A press that merely stops the
// reels, or that has to wait for the wallet, returns false and leaves the bet, the jackpots and
// the last win untouched.
bool GameViewUIController::StartSpinAction() {
    const auto machine = SlotsEngineGetCurrentGame();
    // Closing time counts only while nothing is spinning, so the player can still stop reels that
    // are turning.
    if (!machine || _bonuses->HasBonus() || (!IsSpinning() && ClosingTime::HasCome())) return false;
    // The player wanted to stop the reels, but they stand already. A feature has paused the machine and will
    // show the win.
    if (IsSpinning() && !machine->IsSpinning() && machine->IsPaused()) return false;
    // This goes out before the check of the wallet, so listeners also get it for a press that
    // stops the reels or that the wallet cannot cover.
    SendTo(_startSpinEventIdentifier);
    _wins->CurrentReelsResultType = ReelsResultType::None;
    if (!machine->IsSpinning() && !CanSpin()) {  // stopping the reels costs nothing
        // If the player presses again in the meantime, no second spin must be started.
        WaitForNextRoutine.Stop();
        // A short wallet alone does not prove that the player is out of coins. With a bet of 500
        // and a wallet of 300, CoinsToSpend() of 400 leads to the prompt, while 900 leads to an
        // update of the wallet and another try.
        if (CoinsToSpend() < SlotsEngineCurrentGameGetTotalbetAmount())
            SpinStartFailEvaluateReasonAndDisplay();
        else
            WaitForNextRoutine = StartRoutine(SpinOnceSettled(TheGameState().IsAutoSpinMode));
        return false;
    }
    // The press has only stopped the reels of the last spin.
    if (!RequestActualSpinFromProvider()) return false;

    // Everything from here on belongs to a new spin. It must stay below the request, or a press
    // that only stops the reels would cost a bet.
    TakeBet();
    _progress->UpdateSpinRelatedCurrency();
    _jackpots->FeedJackpots();
    _bonuses->ForgetLastBonus();
    _wins->ForgetLastWin();
    _audio->StartSpinAudio();

    // This also disables the spin button. It then shows Stop, but can be pressed only after
    // ReelsReadyToStop() has enabled it.
    SetAllButtonStates(false);
    _bottomBarController->EnableBetUI(false);
    _bonusSpins->ShowSpinButtonUnlessFreeSpinningOrAutoSpinning(SpinButtonState::Stop);
    TheGameState().SaveState(false, false);
    return true;
}

void GameViewUIController::TakeBet() {
    const std::int64_t bet = SlotsEngineCurrentGameGetTotalbetAmount();
    GameState& state = TheGameState();
    state.SessionBet += bet;
    state.RoundBet += bet;
    state.w->RemoveCoins(bet);
    _topBarController->UpdateCoinsText();
    // The flag is cleared as it is read, so one new round resets the values once and not at each
    // bet.
    if (std::exchange(state.RoundIncrement, false)) state.ResetRoundValues();
}

// Asking has a side effect: the answer is also written to the CAN_SPIN entry of the data table.
bool GameViewUIController::CanSpin() const {
    const bool canSpin = TheGameState().w->CheckCoins(SlotsEngineCurrentGameGetTotalbetAmount());
    SlotsCentralMessageDispatch::Instance()->SlotsDT()->GetBool(SlotsBools::CAN_SPIN)->SetValue(canSpin);
    return canSpin;
}

// Called if the account may have more coins than the wallet, for example because a challenge has paid.
// Updates the wallet, and then tries again.
Engine::Routine GameViewUIController::SpinOnceSettled(bool isAutoSpin) {
    Settle();
    co_await Engine::Until([] { return !IsSettling(); });
    // The player may have switched auto-spin off during the wait. A single press has no such
    // condition and goes on.
    if (isAutoSpin && !TheGameState().IsAutoSpinMode) co_return;
    // The wallet is checked before StartSpin(), so one that is still too small ends in the prompt
    // and not in another round of settling.
    CanSpin() ? StartSpin() : SpinStartFailEvaluateReasonAndDisplay();
}

// No bet has been taken on the way here, so there is nothing to pay back. Auto-spin ends first,
// then the controls return to the player.
void GameViewUIController::SpinStartFailEvaluateReasonAndDisplay() {
    if (TheGameState().IsAutoSpinMode) SetAutoSpin(false);
    SetAllButtonStates(true);
    _bottomBarController->SetSpinButtonState(SpinButtonState::Normal);
    _bottomBarController->EnableBetUI(true);

    auto* const hub = SlotsCentralMessageDispatch::Instance();
    // Without a prompt configuration, or with the flag off, the store opens instead.
    const GSPromptConfig* prompts = TheGameState().GetGSPromptConfig();
    if (prompts && prompts->showInsufficientFundsPrompt)
        hub->DispatchUIAsk(SlotsCentralMessageDispatch::EVENT_INSUFFICIENT_FUNDS);
    else
        hub->DispatchUIAsk(SlotsCentralMessageDispatch::EVENT_STORE, UIAction::InsufficientCoins);
}

void GameViewUIController::NotifyUserInsufficientFunds() { Overlays::ShowInsufficientFundsPrompt(); }

bool GameViewUIController::RequestActualSpinFromProvider() {
    const auto failed = Tied(this, [this](std::exception_ptr error) { SpinRequestFailed(error); });
    // Empty means that no source has decided yet, which differs from false. An empty value falls
    // through to the normal request, while false ends the method with the phase unchanged.
    std::optional<bool> isSent;
    if (TheGameState().DebugState.ForceFailedSpinRequest)
        isSent = SlotsEngineRequestFailedSpin(failed);
    else if (RequestChosenSpin)
        isSent = RequestChosenSpin(failed);
    if (!isSent) isSent = SlotsEngineRequestSpin(failed);
    if (!*isSent) return false;
    // From now until the answer the result is unknown. LeaveView() reads this phase to see whether
    // the balance can be taken over.
    _spinPhase = SpinPhase::Requested;
    return true;
}

// Sends a spin with a fixed machine and bet straight to the service. It takes no bet and leaves
// _spinPhase alone; the result goes out through the message dispatch.
void GameViewUIController::NonSlotGodSpin(std::function<void(std::exception_ptr)> pOnFailedFunc) {
    // The service may not exist yet, because SetSpinService() creates none when the local spin
    // server is used.
    if (!slotsSpinServiceGamesparks)
        slotsSpinServiceGamesparks = std::make_shared<SlotsSpinServiceGamesparks>();
    RequestSpinMessage message;
    message.MachineName = "Vorazeva";
    message.BetIndex = 1;
    message.BetLines = 25;
    message.ReelSetName = "";
    slotsSpinServiceGamesparks->Spin(
        message,
        [](const auto& reply) {
            SlotsCentralMessageDispatch::Instance()->DispatchSpinResponse(reply->SpinResult);
        },
        [failed = std::move(pOnFailedFunc)](std::exception_ptr error) {
            Engine::LogError("Spin Failed: " + Engine::TextOf(error));
            // Calling an empty std::function would throw, so a caller may pass none.
            if (failed) failed(error);
        });
}

// Only the backend knows whether it has taken the bet. Closing the prompt therefore loads the account again.
void GameViewUIController::SpinRequestFailed(std::exception_ptr) {
    // The phase is not reset here. While it is still Requested, LeaveView() takes the way through
    // the loading scene.
    if (TheGameState().IsAutoSpinMode) SetAutoSpin(false);
    // Without an overlay on top the cast gets null and yields null, which counts as not told yet.
    const bool isToldAlready = dynamic_cast<TimeoutPrompt*>(OverlayManager::Instance()->TopOverlay().Get());
    if (!isToldAlready) Overlays::ShowSpinFailedErrorPrompt();
}

void GameViewUIController::ReelsReadyToStop() {
    // During free spins the button keeps the state that the feature has given it.
    if (_bonusSpins->IsFreeSpinning()) return;
    _bottomBarController->SetSpinButtonState(TheGameState().IsAutoSpinMode ? SpinButtonState::AutoSpin
                                                                           : SpinButtonState::Stop);
    _bottomBarController->SetSpinButtonEnabled(true);
}

// ---- Result ----

std::shared_ptr<SpinResultEnvelope> GameViewUIController::LastReply() const {
    // Null as long as no backend service exists, so callers have to check the result.
    return slotsSpinServiceGamesparks ? slotsSpinServiceGamesparks->ResponseEnvelope() : nullptr;
}

void GameViewUIController::SlotGameStateChanged(SlotGame::SlotStates state) {
    if (state == SlotGame::SlotStates::SpinningFinished) SendTo(_spinCompleteEventIdentifier);
    if (state == SlotGame::SlotStates::Evaluating) SpinFinished();
}

// Runs once for each spin, although a cascade or a bonus enters this state again.
void GameViewUIController::SpinFinished() {
    // The first entry changes Requested or Answered to Evaluated and goes on; a second entry finds
    // Evaluated and returns. The next request arms it again.
    if (std::exchange(_spinPhase, SpinPhase::Evaluated) == SpinPhase::Evaluated) return;
    GameState& state = TheGameState();
    // A later step enables it again.
    if (!state.IsAutoSpinMode) _bottomBarController->SetSpinButtonEnabled(false);
    state.AddSpinRecord(SlotsEngineMachineName(), SlotsEngineGetInitialReelStops());

    // Level and XP come from the reply and are set before the state is saved. Without a reply they
    // stay as they are.
    if (const auto reply = LastReply()) {
        _jackpots->TakeAward(*reply);
        state.SetLevelAndXP(reply->Player->Level, reply->Player->Xp);
    }
    state.SaveState(false, false);
    UpdateAutoSpinStatsIfApplicable();
    _postSpinProcessor->TriggerPostSpinProcess(Tied(this, [this] { HandleAnalyticsAfterSpin(); }));
    SpinProcessingFinished();
}

void GameViewUIController::UpdateAutoSpinStatsIfApplicable() {
    GameState& state = TheGameState();
    if (!state.IsAutoSpinMode) return;
    // Adds up the bets of the auto-spin run: three spins at 200 make 600.
    state.AutoSpinCoinin += SlotsEngineCurrentGameGetTotalbetAmount();
    state.AutoSpinNumber += 1;
    state.AutoSpinXPRewarded += _progress->XPFromSpin();
}

void GameViewUIController::SpinProcessingFinished() {
    TheGameState().NumberOfSpins += 1;
    TheGameState().SaveState(false, false);
    FinishedSpin();
    // While a bonus runs, no next spin is scheduled from here.
    if (TheGameState().IsAutoSpinMode && !_bonuses->CurrentlyInBonus()) PostAutoSpinProcess();
}

void GameViewUIController::HandleAnalyticsAfterSpin() {
    GameState& state = TheGameState();
    state.IncrementNumberOfSpins = false;
    LogSpin();
    // Takes back the count from SpinProcessingFinished(), so a spin within a bonus sequence leaves
    // the total as it was: 40 becomes 41 and then 40 again.
    if (_bonuses->bonusSequence != BonusSequence::None) state.NumberOfSpins -= 1;
    if (std::exchange(state.LevelIncrement, false)) _progress->LogLevelUp();
}

void GameViewUIController::LogSpin() {
    const bool isFree = _bonusSpins->IsFreeSpinning();
    const auto bonus = isFree ? _bonusSpins->SpinsBonus() : nullptr;
    // The game state logs the spin even without a reply; only the analytics event below needs one.
    TheGameState().LogSpin(isFree);
    const auto reply = LastReply();
    if (!reply) return;
    // A free spin is reported with the result that the bonus is playing, not with that of the last
    // reply. It counts no XP, but carries the track id of the reply.
    const auto result = bonus ? bonus->SpinInPlay() : reply->SpinResult;
    if (!result) return;
    AnalyticsDispatcher::Dispatch(AnalyticsDispatcher::CreateSpinEvent(
        *result, isFree ? 0 : _progress->XPFromSpin(), _wins->AllReelsMatch(), isFree, reply->SpinTrackId));
}

// ---- Auto-spin ----

void GameViewUIController::SetAutoSpin(bool isAutoSpin) {
    GameState& state = TheGameState();
    state.IsAutoSpinMode = isAutoSpin;
    SlotsEngineLoopPaylines(!isAutoSpin);
    // The type has to be remembered before it is overwritten below, since switching auto-spin off
    // restores it.
    if (isAutoSpin) _preAutoSpinAnimType = SlotsEnginePaylineAnimationType();
    state.SetFastPaylineAnimations(isAutoSpin);
    // A spins bonus takes precedence, whether auto-spin is being switched on or off.
    SlotsEngineSetPaylineAnimationType(_bonusSpins->SpinsBonus() ? PaylineAnimationType::FreeSpins
                                       : isAutoSpin              ? PaylineAnimationType::AutoSpin
                                                                 : _preAutoSpinAnimType);
}

void GameViewUIController::PostAutoSpinProcess() {
    // Stops an older wait, which could otherwise start a second spin.
    WaitForNextRoutine.Stop();
    WaitForNextRoutine = StartRoutine(
        WaitForNextSpin(SlotsEngineGetCurrentGame()->Config()->TimeTowaitAfterAutoSpinResolves()));
}

// The longest extra wait for the wallet. If the normal wait ends at 10, the next spin stops
// waiting for it at 12.
static constexpr double kTimeToSettle = 2;  // in seconds

// `waitTime` includes the time in which the wins are shown.
Engine::Routine GameViewUIController::WaitForNextSpin(float waitTime) {
    // The end is fixed before the wins are shown. With a wait of 3 seconds, wins that take 2 leave
    // 1 more second, and wins that take 5 leave none.
    const double end = Engine::Time().game + double(waitTime);
    while (SlotsEngineCurrentGameState() != SlotGame::SlotStates::Idle) co_await Engine::NextFrame();
    while (PauseAutoSpin) co_await Engine::NextFrame();
    while (Engine::Time().game < end) co_await Engine::NextFrame();
    // The wallet may be updated from the account between two spins, but a slow backend must not hold up
    // auto-spin.
    while (IsSettling() && Engine::Time().game < end + kTimeToSettle) co_await Engine::NextFrame();
    while (OverlayManager::Instance()->IsCovering()) co_await Engine::NextFrame();
    // The mode is read again after all the waits, because the player may have ended auto-spin
    // meanwhile.
    if (TheGameState().IsAutoSpinMode) StartSpin();
}

// ---- Giving control back to the player ----

void GameViewUIController::ReleaseControlFromSpinning() {
    // In auto-spin the buttons stay locked between spins, and the theme music fades only after a
    // spin that paid nothing.
    if (!TheGameState().IsAutoSpinMode) {
        SetAllButtonStates(true);
        _bottomBarController->EnableBetUI(true);
        _audio->FadeThemeMusic();
    } else {
        const auto& result = SlotsEngineGetCurrentGame()->CurrentSpinResult();
        if (result && result->TotalPayout == 0) _audio->FadeThemeMusic();
    }
    _bottomBarController->RefreshRuror();
    _spinPhase = SpinPhase::None;
}

// Includes the spin button, so a caller that wants another state for it must set that afterwards,
// as SpinStartFailEvaluateReasonAndDisplay() does.
void GameViewUIController::SetAllButtonStates(bool enabled) {
    SetButtonStatesAction(enabled);
    _bottomBarController->UpdateBetUI();
    if (DebugButton) DebugButton->SetButtonEnabled(enabled);
    // A collection button that is not active in the scene keeps its last state.
    if (CollectionButtonDisable && CollectionButtonDisable->Host().IsActiveInHierarchy())
        CollectionButtonDisable->SetButtonEnabled(enabled);
    _bottomBarController->SetSpinButtonEnabled(enabled);
    if (const auto& button = _bottomBarController->SpinMaxButton) button->SetInteractable(enabled);
    if (const auto panel = _jackpots->JackpotPanel()) panel->EnableButtons(enabled);
    _topBarController->EnableAllButtons(enabled);
}

}  // namespace Slots
