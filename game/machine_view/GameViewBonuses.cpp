/*
 * Runs the bonuses of a spin for the machine view, driven by events of the bonus controller.
 * BonusTriggered starts a routine that holds the bonus while its frame sets up the screen, and
 * BonusFinished adds the payout to the total. After the last bonus, ReturnToMachine restores the
 * normal display and tells whoever called StartBonus. If a bonus plays spins, TellStarter gives
 * that answer earlier and FinishUpdatingBonus releases the bonus after each spin. bonusSequence
 * records the progress and keeps its value until ForgetLastBonus.
 */
#include "game/machine_view/GameViewBonuses.h"

#include "engine/object/Class.h"
#include "engine/object/Described.h"
#include "game/audio/AudioManager.h"
#include "game/core/numbers/Numbers.h"
#include "game/machine_view/BonusFrame.h"
#include "game/machine_view/BottomBarController.h"
#include "game/machine_view/CoinsBarController.h"
#include "game/machine_view/GameViewAudio.h"
#include "game/machine_view/GameViewBonusSpins.h"
#include "game/machine_view/GameViewJackpots.h"
#include "game/machine_view/GameViewUIController.h"
#include "game/machine_view/GameViewWins.h"
#include "game/slot/BonusController.h"
#include "game/slot/BonusFactory.h"
#include "game/slot/Hold.h"
#include "game/slot/ISpinsBonus.h"
#include "game/slot/SlotsEngine.h"
#include "game/state/GameState.h"
#include "game/wins/jackpots/ProgressiveJackpotController.h"

namespace Slots {

using Engine::Component;
DESCRIBED(GameViewBonuses, Component);

// ---- Start ----

void GameViewBonuses::InitializeBonusGameUIController() {
    for (const auto& bonus : SlotsEngineGetCurrentGame()->BonusFactory().GetPooledBonuses())
        if (bonus)
            if (const auto work = BonusFrame::Of(*bonus).atMachineReady) work(View(), *bonus);
    // BonusTriggered and PlayedAllBonuses are reached through these subscriptions, so a bonus
    // triggered before them is not led by this view.
    BonusController& bonuses = SlotsEngineGetCurrentGame()->BonusController();
    bonuses.StartNewBonus.Add(this, &GameViewBonuses::BonusTriggered);
    bonuses.PlayedAllBonuses.Add(this, &GameViewBonuses::PlayedAllBonuses);
}

void GameViewBonuses::ForgetLastBonus() {
    // Both are reset together: SpinTriggeredBonus and BonusPaysSpin would otherwise still answer
    // for the previous spin.
    bonusSequence = BonusSequence::None;
    _bonusPaysSpin = false;
}

void GameViewBonuses::BonusTriggered(IBonus* bonus) {
    const BonusFrame frame = BonusFrame::Of(*bonus);
    // One bonus that pays for its spin is enough for the whole spin, whatever the ones after it
    // say.
    _bonusPaysSpin |= frame.paysItsSpin;
    currentBonus = bonus;
    if (const auto panel = View().Jackpots()->JackpotPanel()) panel->HideJackpotCounters();
    bonus->Ended.Add(this, &GameViewBonuses::BonusFinished);

    AudioManager& audio = *AudioManager::Instance();
    if (frame.fadesMusic) {
        audio.FadeMusicOut(
            1.5f, {}, AudioManager::GetThemedEventName("Music", TheGameState().GetCurrentTheme(), ""), true);
    } else {
        audio.MusicPause();
    }
    if (frame.atTrigger) frame.atTrigger(View(), *bonus);

    // Set before the routine starts, because the routine gives up if it finds any other value
    // after its wait.
    bonusSequence = BonusSequence::Starting;
    StartRoutine(BonusStarted());
}

void GameViewBonuses::StartBonus(std::function<void()> finished) {
    // Only stores the callback; the bonus itself is started by BonusTriggered and doesn't wait for
    // this call.
    _finishedAllBonusesEvent = std::move(finished);
}

void GameViewBonuses::TellStarter() {
    // The member is emptied first, so the callback can't run a second time at the end of the
    // bonus, and a new one stored during the call is kept.
    if (const auto finished = std::exchange(_finishedAllBonusesEvent, nullptr)) finished();
}

Engine::Routine GameViewBonuses::BonusStarted() {
    // Lasts until the routine ends, by the early return as well, so no path leaves the bonus held
    // by it. Everything below happens before the bonus may go on.
    const Hold untilPrepared(*currentBonus);
    co_await Engine::NextFrame();
    // During the wait the bonus may have ended or been cleared, and there is then no screen to set
    // up.
    if (bonusSequence != BonusSequence::Starting || !currentBonus) co_return;
    bonusSequence = BonusSequence::Evaluating;
    IBonus& bonus = *currentBonus;
    CrashlyticsBonusStarted(Engine::NameOf(typeid(bonus)));
    TheGameState().SetFastPaylineAnimations(false);
    SlotsEngineStopPaylineCycle();

    const BonusFrame frame = BonusFrame::Of(bonus);
    if (frame.atSetUp) frame.atSetUp(View(), bonus);
    if (frame.beginsItsMusic) View().Audio()->StartThemeMusic("Scatter");
}

// ---- Between the spins of a bonus ----

void GameViewBonuses::FinishUpdatingBonus() {
    // Dropped without a call: the steps of this spin are over, and ReturnToMachine must not report
    // to a starter from before them.
    _finishedAllBonusesEvent = nullptr;
    const auto bonus = View().BonusSpins()->SpinsBonus();
    if (bonus && bonus->CountsAsSpins()) {
        View().BonusSpins()->ShowSpinButtonUnlessFreeSpinningOrAutoSpinning(SpinButtonState::Stop);
        TheGameState().NumberOfSpins += 1;
        TheGameState().SaveState(false, false);
    }
    // Comes last, so the spin is counted and saved before the bonus can begin another one.
    View().BonusSpins()->LetBonusGoOn();
}

// ---- End ----

void GameViewBonuses::BonusFinished(std::uint64_t payout) {
    const auto& bonuses = SlotsEngineGetCurrentGame()->BonusController();
    const auto& paused = bonuses.PausedStack();
    // Decided before the handlers below run, so the music, the amount and the return to the
    // machine all follow the same answer.
    const bool isLast = bonuses.TriggeredBonuses().empty() && paused.empty();
    const BonusFrame frame = currentBonus ? BonusFrame::Of(*currentBonus) : BonusFrame();
    // If a bonus with booksOnlyWhenLast ends with 300 while another is paused, 0 is added here and
    // no coins are animated.
    const std::int64_t amount = frame.booksOnlyWhenLast && !isLast ? 0 : GameUtils::Convert(payout);

    if (isLast) View().Audio()->EndBonusMusic();
    AudioManager::Instance()->StopSound("scatter_pay_coin_loop_event");
    if (currentBonus) {
        currentBonus->Ended.Remove(this, &GameViewBonuses::BonusFinished);
        // The spins end before the frame's own work, which therefore finds the earlier animation
        // type and override restored.
        View().BonusSpins()->EndBonusSpins(currentBonus);
        if (frame.atEnd) frame.atEnd(View(), *currentBonus);
    }
    View().BottomBarController()->OverrideSpinButtonAction({});
    TheGameState().SetFastPaylineAnimations(TheGameState().IsAutoSpinMode);
    View().Wins()->IncreaseTotalPayout(amount, true, true);
    CrashlyticsBonusStarted("");

    if (isLast) return ReturnToMachine(amount);
    if (amount > 0) View().GetCoinsBarController()->AnimateCoinsWithPayout();
    // An interrupted bonus becomes the current one again, so that its own end is handled with its
    // own frame.
    if (!paused.empty()) currentBonus = paused.back();
}

void GameViewBonuses::ReturnToMachine(std::int64_t wonByLastBonus) {
    bonusSequence = BonusSequence::Finished;
    View().BonusSpins()->ForgetState();
    // Relies on BonusFinished having added the last payout already; earlier, the win shown would
    // lack it.
    View().Wins()->ShowWinOfSpin();
    if (const auto panel = View().Jackpots()->JackpotPanel()) panel->ShowJackpotCounters();
    SendTo(_bonusFinished);

    // Null if a spin of the bonus has already told the starter. The check below is needed for that
    // case, and the coin animation then gets an empty callback.
    const auto finished = std::exchange(_finishedAllBonusesEvent, nullptr);
    if (wonByLastBonus > 0)
        View().GetCoinsBarController()->AnimateCoinsWithPayout(finished);
    else if (finished)
        finished();
}

void GameViewBonuses::PlayedAllBonuses(std::uint64_t) { currentBonus = nullptr; }

// ---- Queries ----

bool GameViewBonuses::HasBonus() const { return SlotsEngineCurrentGameNextOrActiveBonus(); }
bool GameViewBonuses::SpinTriggeredBonus() const {
    // Finished counts as well, so the answer stays true between the end of the bonus and the next
    // spin.
    return bonusSequence != BonusSequence::None || HasBonus();
}

bool GameViewBonuses::BonusPaysSpin() const {
    const auto machine = SlotsEngineGetCurrentGame();
    // Bonuses the controller still lists as triggered are asked directly, as BonusTriggered may
    // not have added them to the flag yet. Without a machine the flag alone decides.
    return _bonusPaysSpin || (machine && std::ranges::any_of(machine->BonusController().TriggeredBonuses(),
                                                             [](const auto& bonus) {
                                                                 return BonusFrame::Of(*bonus).paysItsSpin;
                                                             }));
}

}  // namespace Slots
