/*
 * Works out what the last spin has won, books it and counts it up on the screen. HandlePayout is
 * the entry: it takes the amount from PreviousReelsWin, books it through IncreaseTotalPayout
 * unless a bonus is spinning, and rates it against the total bet. Then it either starts a sound
 * and the count-up, or hands control back through `finished`. A cascade takes this path step by
 * step, with ResumeCascadeUI joining payment and display. Where freeSpinBonusState is set, its
 * figures replace those of the engine.
 */
#include "game/core/numbers/Numbers.h"
#include "game/core/text/Format.h"
#include "game/machine_view/BottomBarController.h"
#include "game/machine_view/CoinsBarController.h"
#include "game/machine_view/GameViewAudio.h"
#include "game/machine_view/GameViewUIController.h"
#include "game/machine_view/LastWinController.h"
#include "game/machine_view/ResultsTextController.h"
#include "game/slot/FeatureFactory.h"
#include "game/slot/FreeSpinBonusState.h"
#include "game/slot/ISpinsBonus.h"
#include "game/slot/SlotGameConfig.h"
#include "game/slot/SlotsEngine.h"
#include "game/slot/paylines/BasePaylineAudioController.h"
#include "game/slot/paylines/PaylinesConfig.h"
#include "game/state/GameState.h"
#include "game/ui/SlotsUtils.h"

// The win of a spin: it is booked, classified by its size, and counted up in the bars.
namespace Slots {

// ---- The size of a win ----

std::int64_t GameViewUIController::PreviousReelsWin() const {
    // The order of the sources is the rule here: a processed feature comes first, then free spins,
    // then the engine's own result. A feature with a payout of 300 and a default payout of 200
    // gives 500.
    if (const auto* feature = GetPostSpinPayoutFeature(); feature && feature->IsProcessed())
        return feature->Payout() + feature->DefaultPayout();
    if (freeSpinBonusState) return GameUtils::Convert(freeSpinBonusState->LastReward);
    return SlotsEngineIsCascadingReels() ? SlotsEngineCurrentGamePreviousCascadePaylineResult()
                                         : SlotsEngineCurrentGamePreviousReelsResult();
}

std::int64_t GameViewUIController::PreviousTotalWin() const {
    return freeSpinBonusState ? GameUtils::Convert(freeSpinBonusState->TotalReward)
                              : SlotsEngineCurrentGamePreviousWin();
}

bool GameViewUIController::AllReelsMatch() const {
    return freeSpinBonusState ? freeSpinBonusState->AllReelsMatch : SlotsEngineCurrentGameAllReelsMatch();
}

// Rates the given amount, or the last win if none is given. An amount of 0 is a value of its own
// and is not replaced by the last win.
ReelsResultType GameViewUIController::GetReelsResultPayoutType(std::optional<std::int64_t> winAmount) const {
    return ReelResultInfo::GetReelsResultPayoutType(winAmount ? *winAmount : PreviousReelsWin(),
                                                    SlotsEngineCurrentGameGetTotalbetAmount());
}
ReelsResultType GameViewUIController::GetReelsResultType() const {
    return ReelResultInfo::GetReelsResultType(PreviousReelsWin(), SlotsEngineCurrentGameGetTotalbetAmount(),
                                              AllReelsMatch());
}

// Returns the machine's only feature of this kind; null if it has none.
IPostSpinPayoutFeature* GameViewUIController::GetPostSpinPayoutFeature() const {
    const auto machine = SlotsEngineGetCurrentGame();
    if (!machine) return nullptr;
    for (IFeature* feature : machine->FeatureFactory().AvalibleFeatures())
        if (auto* found = dynamic_cast<IPostSpinPayoutFeature*>(feature)) return found;
    return nullptr;
}

// ---- Booking ----

void GameViewUIController::IncreaseTotalPayout(std::int64_t payout, bool useForTheoriticalWin, bool addCoins,
                                               std::string_view) {
    GameState& state = TheGameState();
    if (addCoins) {
        if (state.IsAutoSpinMode) state.AutoSpinCoinout += payout;
        state.w->AddCoins(payout);
        if (const auto coinsBar = GetCoinsBarController()) coinsBar->AddToPreviousPayout(payout);
    }
    if (!useForTheoriticalWin) return;
    // Needs both flags: the win of the spin holds only what was paid out and also counts as a win.
    if (addCoins) _winOfSpin = GameUtils::AddValue(_winOfSpin, payout);
    if (freeSpinBonusState) {
        state.SessionFreeSpinCoinout += payout;
        state.RoundFreeSpinCoinout += payout;
    }
    state.SessionCoinout += payout;
    state.RoundCoinout += payout;
}

// Big wins are not shown here: a separate step celebrates them and then pays them out. A feature's win is
// booked later than that step, and separately from the spin's own win.
void GameViewUIController::HandlePayout(std::function<void()> finished, bool argAddWinningsToWallet) {
    // Read once, so that the booking, the cascade's sum and LastWin rest on the same amount.
    const std::int64_t payout = PreviousReelsWin();
    const auto* const feature = GetPostSpinPayoutFeature();
    const bool isOfFeature = feature && feature->IsProcessed();
    if (!SpinsBonus())  // otherwise the end of the bonus books everything
        IncreaseTotalPayout(isOfFeature ? feature->Payout() : payout, true, argAddWinningsToWallet);
    // Cascade steps of 100 and 50 add up to 150. While a bonus spins, only the last step is kept.
    _cascadingAccumulatedWin = payout + (SpinsBonus() ? 0 : _cascadingAccumulatedWin);
    if (MachineState* machine = TheGameState().CurrentMachineState()) machine->LastWin = payout;
    CurrentReelsResultType = GetReelsResultPayoutType();

    const auto& paylines = SlotsEngineGetCurrentGame()->Config()->PaylinesConfig();
    const auto sounds = paylines ? paylines->PaylineAudioController() : nullptr;
    // A machine that allows no big-win sequence leaves the choice of sound to its own audio
    // controller. If that plays something, the coins are counted up; if not, the spin goes on at
    // once.
    if (sounds && !sounds->AllowBigWinSequence()) {
        if (sounds->PlayPreDialogPaylineAudio(CurrentReelsResultType))
            StartRoutine(PayoutCoinsAfterDelay(std::move(finished)));
        else if (finished)
            finished();
        return;
    }
    if (CurrentReelsResultType == ReelsResultType::MediumWin)
        return EventWin(StringerType::Medium, std::move(finished));
    if (CurrentReelsResultType == ReelsResultType::SmallWin)
        return EventWin(StringerType::Small, std::move(finished));
    const bool isOfCascade = IsBigWin(CurrentReelsResultType) && SlotsEngineIsCascadingReels();
    // Small and medium wins have returned above. What is left of a feature is counted up with the
    // large sound, whatever its size, because no later step would show it from here.
    if (isOfFeature || isOfCascade)  // for cascades, only the total is celebrated
        return EventWin(StringerType::Large, std::move(finished));
    // Cleared because this method does not count the win up. `finished` then runs without a delay.
    if (IsBigWin(CurrentReelsResultType)) CurrentReelsResultType = ReelsResultType::None;
    if (finished) finished();
}

// ---- Display ----

void GameViewUIController::EventWin(StringerType stingerType, std::function<void()> finished) {
    _audio->PlayStingerSound(stingerType, !SlotsEngineIsCascadingReels());
    StartRoutine(PayoutCoinsAfterDelay(std::move(finished)));
}

Engine::Routine GameViewUIController::PayoutCoinsAfterDelay(std::function<void()> finished) {
    co_await Engine::EndOfFrame();
    PayoutCoins(Tied(this, [this, finished] {
        CurrentReelsResultType = ReelsResultType::None;
        if (finished) finished();
    }));
}

void GameViewUIController::PayoutCoins(std::function<void()> finished) {
    // Determined before the display starts, since it decides at the end whether `finished` has to
    // wait for the coins.
    const bool bonusFollows = bonusSequence != BonusSequence::Evaluating && HasBonus();
    const auto* const feature = GetPostSpinPayoutFeature();
    AnimateReelsPayout(PreviousReelsWin());
    if (_isFreeSpinning && freeSpinBonusState && freeSpinBonusState->LastReward != 0) {
        // Free spins count on to the total of the bonus: with 900 in total and 200 from the last
        // spin, the panel goes up to 900, not to 200.
        PayoutCoins(GameUtils::Convert(freeSpinBonusState->TotalReward), false);
    } else if (SlotsEngineIsCascadingReels()) {
        // Counts on from step to step. The larger value is taken, so the panel does not aim below
        // the win of the last step.
        PayoutCoins(std::max(_cascadingAccumulatedWin, PreviousReelsWin()), false);
    } else if (feature && feature->IsProcessed()) {
        // The default payout is set at once, and the feature's own payout is then added to it: 200
        // first, then 300 more.
        _bottomBarController->LastWinController->UpdateLastWin(feature->DefaultPayout());
        _bottomBarController->LastWinController->IncrementTotalWin(feature->Payout());
    } else if (const MachineState* machine = TheGameState().CurrentMachineState()) {
        PayoutCoins(machine->LastWin, true);
    }
    // Only true while a cascade is in progress.
    HasCascadingReelResult = SlotsEngineIsCascadingReels() && _cascadingAccumulatedWin != 0;

    CurrentReelsResultType = ReelsResultType::None;
    if (!SpinsBonus()) {
        // When a bonus follows, the callback goes along with the coin animation, so that the bonus
        // does not start over it. Otherwise the animation runs on its own and the callback comes
        // at once. While a bonus spins, the coins are not animated, as nothing has been booked
        // yet.
        if (bonusFollows) return GetCoinsBarController()->AnimateCoinsWithPayout(std::move(finished));
        GetCoinsBarController()->AnimateCoinsWithPayout();
    }
    if (finished) finished();
}

// `startAtZero` counts a single win from the start; otherwise the panel goes on from earlier wins
// to the new total.
void GameViewUIController::PayoutCoins(std::int64_t payout, bool startAtZero) {
    if (!_bottomBarController) return;
    if (startAtZero)
        _bottomBarController->LastWinController->CountLastWin(payout);
    else
        _bottomBarController->LastWinController->CountTotalWin(payout);
}

void GameViewUIController::AnimateReelsPayout(std::int64_t payout) {
    if (ResultsText) ResultsText->ShowSpinResultsText(Format("+{0:n0}", payout));
}

// Free spins, bonuses and jackpots each count up their own win, so the panel may not show the total yet.
void GameViewUIController::ShowWinOfSpin() {
    // If the panel shows 300 and 800 has been booked, it counts on to 800; if it already shows
    // 800, nothing moves.
    if (_bottomBarController->LastWinController->ShownWin() != _winOfSpin) PayoutCoins(_winOfSpin, false);
}

void GameViewUIController::StartResetWinPanel() { StartRoutine(ResetWinPanelAfterDelay()); }
Engine::Routine GameViewUIController::ResetWinPanelAfterDelay() {
    // Only the number on the panel is reset. _winOfSpin and the machine's LastWin keep their
    // values.
    co_await Engine::Seconds(ResetWinDelay);
    _bottomBarController->LastWinController->UpdateLastWin(0);
}

// ---- Cascades: the next step begins when the last one has been both paid and shown ----

// During auto-spin and bonuses, the spin button has another function.
bool GameViewUIController::CanSkipCascades() const { return !TheGameState().IsAutoSpinMode && !SpinsBonus(); }

void GameViewUIController::PaylineManager_CascadingStarted() {
    _cascadingAccumulatedWin = 0;
    if (CanSkipCascades()) _bottomBarController->SetSpinButtonState(SpinButtonState::Skip);
}

void GameViewUIController::PaylineManager_CascadeStarted() {
    _audio->StartThemeMusic(SpinsBonus() ? "Scatter" : "");
}

void GameViewUIController::PaylineManager_CascadePayout() {
    // HandlePayout reads the last reward from this snapshot, so an old one would pay the previous
    // step again.
    ForceUpdateFreeSpinBonusState();
    const auto paid = [this] {
        _cascadePayoutFinished = true;
        ResumeCascadeUI();
    };
    // If the bonus pays for the spin, the win is still counted in the statistics but no coins are
    // added here.
    HandlePayout(Tied(this, paid), !BonusPaysSpin());
}

void GameViewUIController::PaylineManager_CascadeWinCycleStarted() {
    _audio->StartThemeMusic(SpinsBonus() ? "Scatter" : "");
    if (CanSkipCascades())  // auto-spin may have ended since the first step
        _bottomBarController->SetSpinButtonState(SpinButtonState::Skip);
    _bottomBarController->SetSpinButtonEnabled(CanSkipCascades());
}

void GameViewUIController::PaylineManager_CascadeWinCycleEnded() {
    _bottomBarController->SetSpinButtonEnabled(false);
    _cascadePaylinesFinished = true;
    ResumeCascadeUI();
}

void GameViewUIController::ResumeCascadeUI() {
    if (!_cascadePayoutFinished || !_cascadePaylinesFinished) return;
    // Cleared before going on, because the next step may report while the call below is still
    // running.
    _cascadePayoutFinished = _cascadePaylinesFinished = false;
    // The callback is passed as a copy and stored again by the method below, so it lasts through
    // all steps of the cascade.
    HandleCascadingReels(_cascadingFreeSpinFinished);
}

void GameViewUIController::HandleCascadingReels(std::function<void()> finished) {
    SlotsEngineIsCascadingPaylineControllerResume();
    // PayoutCoins sets this flag when a step has won something. Reading it clears it, so one
    // payout lets the reels go on once; without a win, the callback runs at once.
    if (!std::exchange(HasCascadingReelResult, false)) {
        if (finished) finished();
        return;
    }
    _cascadingFreeSpinFinished = std::move(finished);
    // A spinning bonus resumes itself and the engine is not touched. Without one, the engine is
    // resumed only if it is paused and no bonus is being evaluated.
    if (const auto bonus = SpinsBonus()) return bonus->Resume();
    if (SlotsEngineIsPaused() && bonusSequence != BonusSequence::Evaluating) SlotsEngineResume();
}

void GameViewUIController::PaylineManager_CascadingEnded() {
    if (CanSkipCascades()) {
        _bottomBarController->SetSpinButtonEnabled(false);
        _bottomBarController->SetSpinButtonState(SpinButtonState::Normal);
    }
    HasCascadingReelResult = false;
    // Emptied before the call, so that it cannot run twice. The sum is cleared only afterwards and
    // is still there for the callback.
    if (const auto finished = std::exchange(_cascadingFreeSpinFinished, nullptr)) finished();
    _cascadingAccumulatedWin = 0;
}

}  // namespace Slots
