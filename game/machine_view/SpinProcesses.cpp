/*
 * Contains the steps that may follow a spin: paying wins, cascades, bonuses, new levels, pausing
 * auto-spin and an introduction to rewards. A step tests in ShouldExecute whether it applies, and
 * Execute then relies on the view found there. Steps that wait for a payout or a dialog report
 * their completion from its callback. They share the game view and the global game state, and
 * several lock the spin button while they run.
 */
#include "game/machine_view/SpinProcesses.h"

#include "engine/object/Described.h"
#include "game/backend/events/GSLeagueUtils.h"
#include "game/machine_view/BottomBarController.h"
#include "game/machine_view/GameViewAudio.h"
#include "game/machine_view/GameViewBonusSpins.h"
#include "game/machine_view/GameViewBonuses.h"
#include "game/machine_view/GameViewCascades.h"
#include "game/machine_view/GameViewProgress.h"
#include "game/machine_view/GameViewUIController.h"
#include "game/machine_view/GameViewWins.h"
#include "game/machine_view/SpinSpeedCycleButtonGroup.h"
#include "game/machine_view/TopBarController.h"
#include "game/machine_view/XPBarController.h"
#include "game/slot/SlotsEngine.h"
#include "game/state/GameState.h"
#include "game/state/player/LevelInfo.h"
#include "game/state/rewards/RealWorldRewards.h"
#include "game/state/social/LeagueRecords.h"
#include "game/state/social/LeaguesSettings.h"
#include "game/ui/dialogs/OverlayManager.h"
#include "game/ui/dialogs/Overlays.h"
#include "game/ui/retrieval/RetrievalIdentifier.h"

namespace Slots {

using Engine::Component;
DESCRIBED(ReelResultProcess, Component);
DESCRIBED(CascadingReelProcess, Component);
DESCRIBED(BonusSpinProcess, Component);
DESCRIBED(LevelUpSpinProcess, Component);
DESCRIBED(AutoSpinPauseProcess, Component);
DESCRIBED(AutoSpinResumeProcess, Component);
DESCRIBED(RUrorFTUETriggerSpinProcess, Component);

static Engine::Ref<GameViewUIController> GameView() { return GameViewUIController::Instance(); }

// ---- Wins ----

bool ReelResultProcess::ShouldExecute() const {
    // A win that the bonus pays itself is left out, or it would be paid here as well.
    return GameView() && GameView()->Wins()->PreviousReelsWin() > 0 &&
           !GameView()->Bonuses()->BonusPaysSpin();
}
void ReelResultProcess::Execute() {
    // As in ReelResultSpinEvent, the engine is resumed before the payout unless a bonus is
    // evaluating.
    if (GameView()->Bonuses()->bonusSequence != BonusSequence::Evaluating) SlotsEngineResume();
    GameView()->Wins()->HandlePayout(Tied(this, [this] { ExecutionCompleted(this); }));
}

bool CascadingReelProcess::ShouldExecute() const { return GameView() && SlotsEngineIsCascadingReels(); }
void CascadingReelProcess::Execute() {
    // Each step of the cascade is paid when it is shown, so the next spin has to wait for the last step.
    GameView()->Cascades()->HandleCascadingReels(
        SpinModel::HasAny(SlotsEngineGetCurrentGame()->CurrentSpinResult()->CascadingPaylineResults),
        Tied(this, [this] { ExecutionCompleted(this); }));
}

// ---- Bonuses ----

bool BonusSpinProcess::ShouldExecute() const { return GameView() && GameView()->Bonuses()->HasBonus(); }
void BonusSpinProcess::Execute() {
    SlotGame& machine = *SlotsEngineGetCurrentGame();
    machine.LetBonusBegin();
    // The machine enters PreBonus in every case, before the phase of the bonus decides what
    // follows.
    machine.ChangeState(SlotGame::SlotStates::PreBonus);
    if (GameView()->Bonuses()->bonusSequence == BonusSequence::Evaluating)
        return GameView()->Bonuses()->FinishUpdatingBonus();
    // A finished bonus needs no further work here. In the remaining phases it is started with an
    // empty callback, so this process isn't told of its end.
    if (GameView()->Bonuses()->bonusSequence == BonusSequence::Finished) return;
    GameView()->Bonuses()->StartBonus({});
}

// ---- New levels ----

bool LevelUpSpinProcess::ShouldExecute() const {
    // Going from level 4 to 5 runs this once. So does a jump from 4 to 6, with a single prompt for
    // level 6, because the prompt reads the current level.
    return GameView() && TheGameState().PreviousLevel < TheGameState().Level();
}

// Runs in stages: the bar shows the new level, the coins are booked, league rewards are fetched if
// needed, and then the prompt opens. Its closing leads to Finish.
void LevelUpSpinProcess::Execute() {
    GameState& state = TheGameState();
    state.LevelIncrement = true;
    GameView()->BottomBarController()->SetSpinButtonEnabled(false);
    if (auto* bar = GameView()->TopBarController()->XPBarController.Get()) {
        bar->UpdateLevelText(state.Level());
        // The animation is stopped before the new value is set, since it could otherwise go on
        // moving the bar away from it.
        bar->StopAnimating();
        bar->UpdateXPBar(state.PercentToNextLevel());
    }
    const auto level = GameView()->Progress()->GetLevelInfo();
    if (!level) return ExecutionCompleted(this);

    // The coins fly to the top bar when the prompt has closed.
    GameView()->Wins()->IncreaseTotalPayout(level->coinsEarned, false, true, "Level Up");
    state.SetMachineConfig();  // the new level may allow higher bets
    GameView()->Audio()->PauseThemeMusic();
    const auto leagues = LeaguesSettings::Instance();
    // The request for league rewards is made only if this very level unlocks the leagues.
    // Otherwise the prompt follows directly.
    if (!leagues || !leagues->IsCurrentLevelNewlyUnlocked()) return ShowPrompt();
    GSLeagueUtils::GetLeagueEndRewards(Tied(this, [this](std::shared_ptr<LeagueEndInfoContainer> league) {
        // The answer may be empty. The prompt is shown all the same, so that the process can go
        // on.
        if (league) GSLeagueUtils::TakeLeagueTimes(*league);
        OverlayManager::Instance()->GoOnInView(*this, [this] { ShowPrompt(); });
    }));
}

void LevelUpSpinProcess::ShowPrompt() {
    Overlays::ShowLevelUpPrompt(TheGameState().Level(), GameView()->Progress()->GetLevelInfo(),
                                Tied(this, [this] { Finish(); }));
}

// The view may be gone by the time the prompt closes. Completion is reported regardless, or the
// process would never end.
void LevelUpSpinProcess::Finish() {
    if (GameView()) {
        GameView()->BottomBarController()->SetSpinButtonEnabled(true);
        // The coins were booked in Execute; only their flight has waited until now.
        GameView()->TopBarController()->AnimateCoins();
        GameView()->TopBarController()->UpdateKeysText();
    }
    // The group of speed buttons is optional: without an identifier, or if nothing is found, the
    // check is skipped.
    auto* speeds = _levelUpRetrievalIdentifier
                       ? _levelUpRetrievalIdentifier->RetrieveObject<SpinSpeedCycleButtonGroup>()
                       : nullptr;
    if (speeds) speeds->CheckForUnlocks();
    ExecutionCompleted(this);
}

// ---- Auto-spin ----

bool AutoSpinPauseProcess::ShouldExecute() const { return GameView() && TheGameState().IsAutoSpinMode; }
// The counterpart is AutoSpinResumeProcess, which clears the flag.
void AutoSpinPauseProcess::Execute() { GameView()->PauseAutoSpin = true; }

void AutoSpinResumeProcess::Execute() {
    if (!GameView()) return;
    GameView()->PauseAutoSpin = false;
    // The panel is reset only after a spin without a win. A win of 50 stays visible, and so does
    // the panel during free spins.
    if (GameView()->Wins()->WinOfSpin() <= 0 && !GameView()->BonusSpins()->IsFreeSpinning())
        GameView()->Wins()->StartResetWinPanel();
}

// ---- Real-world rewards ----

bool RUrorFTUETriggerSpinProcess::ShouldExecute() const {
    const auto& progress = RealWorldRewardUtils::CurrentProgress;
    // A completed introduction rules this out even if terms still have to be accepted.
    if (!GameView() || GameView()->BonusSpins()->IsFreeSpinning() || !progress || progress->ftueCompleted)
        return false;
    // At meter level 1 with 0 spins, the introduction is shown. After 3 spins it is shown only if
    // the terms need to be accepted.
    return (progress->meterLevel == 1 && progress->spins == 0) || RealWorldRewardUtils::NeedToAcceptTerms;
}
void RUrorFTUETriggerSpinProcess::Execute() {
    GameView()->BottomBarController()->SetSpinButtonEnabled(false);
    // The button stays locked until the dialog closes. If the view has gone by then, there is no
    // button to unlock, but completion is still reported.
    Overlays::ShowRealWorldRewardsFTUEInfo(Tied(this, [this] {
        if (GameView()) GameView()->BottomBarController()->SetSpinButtonEnabled(true);
        ExecutionCompleted(this);
    }));
}

}  // namespace Slots
