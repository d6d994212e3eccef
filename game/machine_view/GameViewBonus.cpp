/*
 * Takes the bonuses of a spin from trigger to total. BonusTriggered subscribes to a bonus's end,
 * and BonusStarted, launched from there or from StartBonus, sets up the screen one frame later.
 * FinishUpdatingBonus lets the bonus go on between its spins, and BonusFinished adds up the
 * payout. What differs between bonuses comes from their BonusFrame, while bonusSequence and
 * currentBonus tell each step how far things are. The stored callback runs once no bonus is
 * triggered or paused any more.
 */
#include "engine/object/Class.h"
#include "game/audio/AudioManager.h"
#include "game/core/numbers/Numbers.h"
#include "game/machine_view/BonusFrame.h"
#include "game/machine_view/BottomBarController.h"
#include "game/machine_view/CoinsBarController.h"
#include "game/machine_view/GameViewAudio.h"
#include "game/machine_view/GameViewUIController.h"
#include "game/slot/BonusController.h"
#include "game/slot/BonusFactory.h"
#include "game/slot/FeatureFactory.h"
#include "game/slot/IFeature.h"
#include "game/slot/ISpinsBonus.h"
#include "game/slot/SlotsEngine.h"
#include "game/state/GameState.h"
#include "game/wins/jackpots/ProgressiveJackpotController.h"

// A triggered bonus is paused at first. The view prepares the screen, resumes the bonus, and books its win at
// the end.
namespace Slots {

// ---- Start ----

void GameViewUIController::InitializeBonusGameUIController() {
    // A pooled entry may be null and a frame may have no work for this moment; both are skipped.
    for (const auto& bonus : SlotsEngineGetCurrentGame()->BonusFactory().GetPooledBonuses())
        if (bonus)
            if (const auto work = BonusFrame::Of(*bonus).atMachineReady) work(*this, *bonus);
}

void GameViewUIController::BonusTriggered(IBonus* bonus) {
    const BonusFrame frame = BonusFrame::Of(*bonus);
    // Accumulates, so a later bonus that doesn't pay for its spin can't undo the answer of an
    // earlier one.
    _bonusPaysSpin |= frame.paysItsSpin;
    spinTriggeredBonus = true;
    currentBonus = bonus;
    ++bonusesPerformed;
    if (progressiveJackpotController) progressiveJackpotController->HideJackpotCounters();
    bonus->Ended.Add(this, &GameViewUIController::BonusFinished);

    AudioManager& audio = *AudioManager::Instance();
    if (frame.fadesMusic) {
        audio.FadeMusicOut(
            1.5f, {}, AudioManager::GetThemedEventName("Music", TheGameState().GetCurrentTheme(), ""), true);
    } else {
        audio.MusicPause();
    }
    if (frame.atTrigger) frame.atTrigger(*this, *bonus);

    // BonusStarted ends this pause, unless the frame keeps the bonus paused or the bonus before it
    // asked to hold it.
    bonus->Pause();
    bonusSequence = BonusSequence::Starting;
    // The first bonus of a visit waits until the steps after the spin reach it.
    if (_bonusMayStart || bonusesPerformed > 1) StartRoutine(BonusStarted());
}

void GameViewUIController::StartBonus(std::function<void()> finished) {
    _finishedAllBonusesEvent = std::move(finished);
    // Stays set if no bonus is at Starting yet, so that the next BonusTriggered launches the
    // routine by itself.
    _bonusMayStart = true;
    if (bonusSequence == BonusSequence::Starting) StartRoutine(BonusStarted());
}

Engine::Routine GameViewUIController::BonusStarted() {
    _bonusMayStart = false;
    co_await Engine::NextFrame();
    // BonusTriggered and StartBonus can both launch this routine for the same bonus. The first one
    // to get here sets Evaluating, so the second ends instead of setting up the screen twice. The
    // bonus may also have gone during the wait.
    if (bonusSequence != BonusSequence::Starting || !currentBonus) co_return;
    bonusSequence = BonusSequence::Evaluating;
    IBonus& bonus = *currentBonus;
    CrashlyticsBonusStarted(Engine::NameOf(typeid(bonus)));
    TheGameState().SetFastPaylineAnimations(false);
    SlotsEngineStopPaylineCycle();

    const BonusFrame frame = BonusFrame::Of(bonus);
    if (frame.atSetUp) frame.atSetUp(*this, bonus);
    if (frame.beginsItsMusic) _audio->StartThemeMusic("Scatter");
    // The exchange stands first in the condition, so the hold is used up even if the frame keeps
    // this bonus paused. It therefore affects one bonus only.
    if (!std::exchange(_holdsNextBonus, false) && !frame.staysPaused) bonus.Resume();
}

// ---- Between the spins of a bonus ----

void GameViewUIController::FinishUpdatingBonus(std::function<void()> finished) {
    _finishedAllBonusesEvent = std::move(finished);
    const auto bonus = SpinsBonus();
    // A bonus without spins has no spin to count and no feature to wait for, so it is resumed
    // directly.
    if (!bonus) {
        if (currentBonus) currentBonus->Resume();
        return;
    }
    if (bonus->CountsAsSpins()) {
        ShowSpinButtonUnlessFreeSpinningOrAutoSpinning(SpinButtonState::Stop);
        TheGameState().NumberOfSpins += 1;
        TheGameState().SaveState(false, false);
    }
    // One feature that holds the bonus is enough to leave it paused when this method returns.
    const bool isHeld =
        std::ranges::any_of(SlotsEngineGetCurrentGame()->FeatureFactory().AvalibleFeatures(),
                            [](const auto& feature) { return feature && feature->HoldsBonus(); });
    if (bonus->IsPaused() && !isHeld) bonus->Resume();
}

// ---- End ----

void GameViewUIController::BonusFinished(std::uint64_t payout) {
    const auto& bonuses = SlotsEngineGetCurrentGame()->BonusController();
    const bool isLast = bonuses.TriggeredBonuses().empty() && bonuses.PausedStack().empty();
    const BonusFrame frame = currentBonus ? BonusFrame::Of(*currentBonus) : BonusFrame();
    // With booksOnlyWhenLast, a payout of 500 counts as 0 while another bonus is triggered or
    // paused, and in full once none is left.
    const std::int64_t amount = frame.booksOnlyWhenLast && !isLast ? 0 : GameUtils::Convert(payout);
    _holdsNextBonus = frame.holdsNextBonus && !bonuses.TriggeredBonuses().empty();
    AudioManager& audio = *AudioManager::Instance();
    if (isLast) _audio->EndBonusMusic();
    audio.StopSound("scatter_pay_coin_loop_event");

    if (currentBonus) {
        currentBonus->Ended.Remove(this, &GameViewUIController::BonusFinished);
        EndBonusSpins();
        if (frame.atEnd) frame.atEnd(*this, *currentBonus);
    }
    _bottomBarController->OverrideSpinButtonAction({});
    TheGameState().SetFastPaylineAnimations(TheGameState().IsAutoSpinMode);

    IncreaseTotalPayout(amount, true, true);
    CrashlyticsBonusStarted("");
    if (!isLast) {
        if (amount > 0) GetCoinsBarController()->AnimateCoinsWithPayout();
        // Returns to the bonus that was interrupted last. If only triggered bonuses remain,
        // currentBonus is left as it is until BonusTriggered sets the next one.
        if (!bonuses.PausedStack().empty()) currentBonus = bonuses.PausedStack().back();
        return;
    }
    bonusSequence = BonusSequence::Finished;
    freeSpinBonusState = nullptr;
    logSpinBeforeBonus = false;
    HasCascadingReelResult = false;
    ShowWinOfSpin();
    if (progressiveJackpotController) progressiveJackpotController->ShowJackpotCounters();
    SendTo(_bonusFinished);
    // Emptied before it is called, so it runs once and may itself store a new callback. With a win
    // it is handed to the coin animation; without one there is nothing to animate and it runs at
    // once.
    const auto finished = std::exchange(_finishedAllBonusesEvent, nullptr);
    if (amount > 0)
        GetCoinsBarController()->AnimateCoinsWithPayout(finished);
    else if (finished)
        finished();
}

void GameViewUIController::PlayedAllBonuses(std::uint64_t) { currentBonus = nullptr; }

// ---- Queries ----

bool GameViewUIController::HasBonus() const { return SlotsEngineCurrentGameNextOrActiveBonus(); }
bool GameViewUIController::SpinTriggeredBonus() const { return spinTriggeredBonus || HasBonus(); }

bool GameViewUIController::BonusPaysSpin() const {
    const auto machine = SlotsEngineGetCurrentGame();
    // The flag covers bonuses that BonusTriggered has already seen, the search those the
    // controller still lists as triggered.
    return _bonusPaysSpin || (machine && std::ranges::any_of(machine->BonusController().TriggeredBonuses(),
                                                             [](const auto& bonus) {
                                                                 return BonusFrame::Of(*bonus).paysItsSpin;
                                                             }));
}

}  // namespace Slots
