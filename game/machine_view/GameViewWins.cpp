/*
 * Sizes, books and shows what a spin has won. HandlePayout runs the chain: it books the win of the
 * reels, classes it against the bet and then displays it, or goes straight on if the win is big
 * and the machine has no cascades. Amounts are read from a processed feature first, then from a
 * bonus, then from SlotsEngine. IncreaseTotalPayout is where wallet, statistics and _winOfSpin
 * change; the counting methods only move what the bars show. ForgetLastWin has to run before a
 * spin's first booking, because _winOfSpin is a running sum.
 */
#include "game/machine_view/GameViewWins.h"

#include "engine/object/Described.h"
#include "game/core/numbers/Numbers.h"
#include "game/core/text/Format.h"
#include "game/machine_view/BottomBarController.h"
#include "game/machine_view/CoinsBarController.h"
#include "game/machine_view/GameViewAudio.h"
#include "game/machine_view/GameViewBonusSpins.h"
#include "game/machine_view/GameViewBonuses.h"
#include "game/machine_view/GameViewCascades.h"
#include "game/machine_view/GameViewUIController.h"
#include "game/machine_view/LastWinController.h"
#include "game/machine_view/ResultsTextController.h"
#include "game/slot/FeatureFactory.h"
#include "game/slot/FreeSpinBonusState.h"
#include "game/slot/SlotGameConfig.h"
#include "game/slot/SlotsEngine.h"
#include "game/slot/paylines/BasePaylineAudioController.h"
#include "game/slot/paylines/PaylinesConfig.h"
#include "game/state/GameState.h"
#include "game/ui/SlotsUtils.h"

namespace Slots {

using Engine::Component;
DESCRIBED(GameViewWins, Component);

void GameViewWins::OnStarted() {
    if (ResultsText) ResultsText->ShowResultsTextColor(false);
}

void GameViewWins::ForgetLastWin() {
    // Cleared at once, while the panel keeps the old amount for ResetWinDelay. A win booked in
    // between would otherwise be added to the sum of the last spin.
    _winOfSpin = 0;
    StartResetWinPanel();
}

// ---- The size of a win ----

std::int64_t GameViewWins::PreviousReelsWin() const {
    // A processed feature goes before the other sources, also within a bonus. With a Payout of 300
    // and a DefaultPayout of 200 this returns 500. Until the feature is processed, the same call
    // returns the spin's own win, so two calls in one spin can differ.
    if (const auto* feature = PayingFeature()) return feature->Payout() + feature->DefaultPayout();
    if (const auto* ofBonus = View().BonusSpins()->State()) return GameUtils::Convert(ofBonus->LastReward);
    return SlotsEngineIsCascadingReels() ? SlotsEngineCurrentGamePreviousCascadePaylineResult()
                                         : SlotsEngineCurrentGamePreviousReelsResult();
}

std::int64_t GameViewWins::PreviousTotalWin() const {
    const auto* const ofBonus = View().BonusSpins()->State();
    return ofBonus ? GameUtils::Convert(ofBonus->TotalReward) : SlotsEngineCurrentGamePreviousWin();
}

bool GameViewWins::AllReelsMatch() const {
    const auto* const ofBonus = View().BonusSpins()->State();
    return ofBonus ? ofBonus->AllReelsMatch : SlotsEngineCurrentGameAllReelsMatch();
}

ReelsResultType GameViewWins::GetReelsResultPayoutType(std::optional<std::int64_t> winAmount) const {
    // The optional is tested, not its value: an amount of 0 is classed as 0 and not replaced by
    // the last win.
    return ReelResultInfo::GetReelsResultPayoutType(winAmount ? *winAmount : PreviousReelsWin(),
                                                    SlotsEngineCurrentGameGetTotalbetAmount());
}
ReelsResultType GameViewWins::GetReelsResultType() const {
    return ReelResultInfo::GetReelsResultType(PreviousReelsWin(), SlotsEngineCurrentGameGetTotalbetAmount(),
                                              AllReelsMatch());
}

IPostSpinPayoutFeature* GameViewWins::GetPostSpinPayoutFeature() const {
    const auto machine = SlotsEngineGetCurrentGame();
    if (!machine) return nullptr;
    for (IFeature* feature : machine->FeatureFactory().AvalibleFeatures())
        if (auto* found = dynamic_cast<IPostSpinPayoutFeature*>(feature)) return found;
    return nullptr;
}
const IPostSpinPayoutFeature* GameViewWins::PayingFeature() const {
    const auto* const feature = GetPostSpinPayoutFeature();
    return feature && feature->IsProcessed() ? feature : nullptr;
}

// ---- Booking ----

void GameViewWins::IncreaseTotalPayout(std::int64_t payout, bool useForTheoriticalWin, bool addCoins,
                                       std::string_view) {
    GameState& state = TheGameState();
    // The two flags work independently. A payout of 500 with addCoins false raises the statistics
    // by 500 but leaves the wallet and _winOfSpin alone; with useForTheoriticalWin false it
    // reaches the wallet and the auto-spin sum, but neither _winOfSpin nor the session and round
    // counters.
    if (addCoins) {
        if (state.IsAutoSpinMode) state.AutoSpinCoinout += payout;
        state.w->AddCoins(payout);
        // The bar gets the amount here, because AnimateCoinsWithPayout is later called without
        // one.
        if (const auto coinsBar = View().GetCoinsBarController()) coinsBar->AddToPreviousPayout(payout);
    }
    if (!useForTheoriticalWin) return;
    if (addCoins) _winOfSpin = GameUtils::AddValue(_winOfSpin, payout);
    // These count in addition to the totals below: 100 won in a bonus raises both
    // SessionFreeSpinCoinout and SessionCoinout by 100.
    if (View().BonusSpins()->State()) {
        state.SessionFreeSpinCoinout += payout;
        state.RoundFreeSpinCoinout += payout;
    }
    state.SessionCoinout += payout;
    state.RoundCoinout += payout;
}

void GameViewWins::HandlePayout(std::function<void()> finished, bool argAddWinningsToWallet) {
    BookReelsWin(argAddWinningsToWallet);
    CurrentReelsResultType = GetReelsResultPayoutType();
    ShowReelsWin(std::move(finished));
}

// A feature's win is booked later than the spin's own win, and separately from it.
void GameViewWins::BookReelsWin(bool addToWallet) {
    // With a Payout of 300 and a DefaultPayout of 200, payout is 500, but only the feature's 300
    // are booked below. The cascades and LastWin get the full 500, also during a bonus that books
    // nothing here.
    const std::int64_t payout = PreviousReelsWin();
    const auto* const feature = PayingFeature();
    if (!View().BonusSpins()->SpinsBonus())  // otherwise the end of the bonus books everything
        IncreaseTotalPayout(feature ? feature->Payout() : payout, true, addToWallet);
    View().Cascades()->AddWin(payout);
    if (MachineState* machine = TheGameState().CurrentMachineState()) machine->LastWin = payout;
}

// ---- Display ----

// Big wins are left to the celebration, which then pays them out. Only a cascade is paid step by step before
// it.
void GameViewWins::ShowReelsWin(std::function<void()> finished) {
    const auto& paylines = SlotsEngineGetCurrentGame()->Config()->PaylinesConfig();
    const auto sounds = paylines ? paylines->PaylineAudioController() : nullptr;
    // Such a machine skips the classes below. Whichever way this method ends, it hands finished on
    // or calls it, since the caller learns of the end only through it.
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
    if (IsBigWin(CurrentReelsResultType)) {
        if (SlotsEngineIsCascadingReels()) return EventWin(StringerType::Large, std::move(finished));
        CurrentReelsResultType = ReelsResultType::None;
    }
    if (finished) finished();
}

void GameViewWins::EventWin(StringerType stingerType, std::function<void()> finished) {
    View().Audio()->PlayStingerSound(stingerType, !SlotsEngineIsCascadingReels());
    StartRoutine(PayoutCoinsAfterDelay(std::move(finished)));
}

Engine::Routine GameViewWins::PayoutCoinsAfterDelay(std::function<void()> finished) {
    co_await Engine::EndOfFrame();
    PayoutCoins(Tied(this, [this, finished] {
        CurrentReelsResultType = ReelsResultType::None;
        if (finished) finished();
    }));
}

void GameViewWins::PayoutCoins(std::function<void()> finished) {
    const bool bonusFollows =
        View().Bonuses()->bonusSequence != BonusSequence::Evaluating && View().Bonuses()->HasBonus();
    AnimateReelsPayout(WinToCount());
    CountReelsWin();
    CurrentReelsResultType = ReelsResultType::None;
    if (!View().BonusSpins()->SpinsBonus()) {
        // If a bonus comes next, finished is left to the coins' animation, and the return keeps it
        // from being called a second time below. Otherwise the coins fly while the next step
        // already begins.
        if (bonusFollows) return View().GetCoinsBarController()->AnimateCoinsWithPayout(std::move(finished));
        View().GetCoinsBarController()->AnimateCoinsWithPayout();
    }
    if (finished) finished();
}

// A bonus that pays for its spin adds the spin's own win when it begins, also if a feature has paid already.
std::int64_t GameViewWins::WinToCount() const {
    const auto* const feature = PayingFeature();
    const bool bonusAddsRest = View().Bonuses()->BonusPaysSpin() && !View().BonusSpins()->SpinsBonus();
    return feature && bonusAddsRest ? feature->Payout() : PreviousReelsWin();
}

// Free spins and cascades count up their sum so far.
void GameViewWins::CountReelsWin() {
    const auto* const ofBonus = View().BonusSpins()->State();
    // A bonus spin that won nothing falls through to the cases below.
    if (View().BonusSpins()->SpinsBonus() && ofBonus && ofBonus->LastReward != 0)
        return CountBonusWin(GameUtils::Convert(ofBonus->TotalReward));
    // With 150 accumulated and 50 from the last step, the panel counts to 150.
    if (SlotsEngineIsCascadingReels())
        return PayoutCoins(std::max(View().Cascades()->AccumulatedWin(), PreviousReelsWin()), false);
    if (const auto* feature = PayingFeature()) {
        LastWinController& panel = *View().BottomBarController()->LastWinController;
        // With a Payout of 300 and a DefaultPayout of 200, the panel is set to 200 and then raised
        // by 300. If a bonus will add the spin's own win, WinToCount is 300, so the panel starts
        // at 0.
        panel.UpdateLastWin(WinToCount() - feature->Payout());
        return panel.IncrementTotalWin(feature->Payout());
    }
    const MachineState* machine = TheGameState().CurrentMachineState();
    // LastWin was stored by BookReelsWin, so booking has to come before counting. If a bonus pays
    // for the spin, nothing is counted here.
    if (machine && !View().Bonuses()->BonusPaysSpin()) PayoutCoins(machine->LastWin, true);
}

void GameViewWins::PayoutCoins(std::int64_t payout, bool startAtZero) {
    if (!View().BottomBarController()) return;
    if (startAtZero)
        View().BottomBarController()->LastWinController->CountLastWin(payout);
    else
        View().BottomBarController()->LastWinController->CountTotalWin(payout);
}

// With 200 booked before the bonus and a total of 300, the panel counts to 500. This holds as long
// as the bonus's wins aren't booked yet; BookReelsWin leaves them out while the bonus spins.
void GameViewWins::CountBonusWin(std::int64_t total) { PayoutCoins(_winOfSpin + total, false); }

void GameViewWins::AnimateReelsPayout(std::int64_t payout) {
    if (ResultsText) ResultsText->ShowSpinResultsText(Format("+{0:n0}", payout));
}

// A bonus may have counted up less than it pays, so the panel may not show the total yet.
void GameViewWins::ShowWinOfSpin() {
    if (View().BottomBarController()->LastWinController->ShownWin() != _winOfSpin)
        PayoutCoins(_winOfSpin, false);
}

void GameViewWins::StartResetWinPanel() { StartRoutine(ResetWinPanelAfterDelay()); }
Engine::Routine GameViewWins::ResetWinPanelAfterDelay() {
    co_await Engine::Seconds(ResetWinDelay);
    View().BottomBarController()->LastWinController->UpdateLastWin(0);
}

}  // namespace Slots
