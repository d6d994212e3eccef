/*
 * Connects the machine view to the free spins that are being played. `StartFreeSpins` stores the
 * bonus and subscribes to its state changes, which then drive the counter, the music and the
 * button until `EndFreeSpins` unsubscribes. The counter is refreshed by a routine at the end of
 * the frame, so the bonus may have ended by the time it runs. `_startedUpdateFreeSpin` is cleared
 * when a spin is evaluated, and decides whether a later state still has to start the update.
 */
#include "engine/object/Log.h"
#include "game/audio/AudioManager.h"
#include "game/core/numbers/Numbers.h"
#include "game/free_spins/FreeSpinBonus.h"
#include "game/machine_view/BottomBarController.h"
#include "game/machine_view/GameViewAudio.h"
#include "game/machine_view/GameViewBonusSpins.h"
#include "game/machine_view/GameViewUIController.h"
#include "game/machine_view/GameViewWins.h"
#include "game/slot/IFeature.h"
#include "game/slot/ResultMultiplier.h"
#include "game/slot/SlotsEngine.h"
#include "game/spin_service/model/FreeSpins.h"
#include "game/spin_service/model/SpinResult.h"
#include "game/state/GameState.h"

// Keeps the counter, the music and the spin button in step with the states of all kinds of free spins.
namespace Slots {

using enum FreeSpinStates;

// The parameter type is qualified because inside this class `FreeSpinBonus` is the name of a
// method.
void GameViewBonusSpins::StartFreeSpins(Slots::FreeSpinBonus& bonus) {
    StartBonusSpins(bonus);
    freeSpinBonus = &bonus;
    _freeSpinUIControlOverride = bonus.Config() && bonus.Config()->FreeSpinUIControlOverride();
    bonus.StateChanged.Add(this, &GameViewBonusSpins::FreeSpinBonusStateChanged);
    SetIsFreeSpinning(true);
    RefreshFreeSpinCounter();
    ShowSpinButtonUnlessFreeSpinningOrAutoSpinning(SpinButtonState::Stop);
}

void GameViewBonusSpins::EndFreeSpins(const ISpinsBonus* bonus) {
    // Only the stored bonus ends the subscription. The end of any other spins bonus is ignored.
    if (!freeSpinBonus || freeSpinBonus.Get() != bonus) return;
    freeSpinBonus->StateChanged.Remove(this, &GameViewBonusSpins::FreeSpinBonusStateChanged);
    freeSpinBonus = nullptr;
}

Engine::Ref<FreeSpinBonus> GameViewBonusSpins::FreeSpinBonus() const { return freeSpinBonus; }

// ---- Each free spin ----

void GameViewBonusSpins::RefreshFreeSpinCounter() { StartRoutine(UpdateFreeSpinSpinning()); }

// Waiting for the end of the frame lets the handlers of a state change finish before the counts
// are read. Requests are not merged: each refresh starts a routine of its own.
Engine::Routine GameViewBonusSpins::UpdateFreeSpinSpinning() {
    co_await Engine::EndOfFrame();
    const auto result = freeSpinBonus ? freeSpinBonus->Message() : nullptr;
    // Reached, for example, if `EndFreeSpins` cleared the bonus in the frame that asked for the
    // refresh.
    if (!result) {
        Engine::LogError("Trying to update free spins after the bonus is null");
        co_return;
    }
    // Has to run before `_state` is read below. It also runs for a message without spins or
    // multiplier, which then leaves the counter as it is.
    ForceUpdateFreeSpinBonusState();
    if (!result->SpinsAwarded || !result->Multiplier) co_return;
    // A multiplier of the current spin takes precedence over that of the whole bonus: if the
    // message says 2 and the mutator 5, 5 is passed on. Without a mutator, or with one of another
    // type, the cast gives null and 2 is used.
    const auto* multiplier = dynamic_cast<const ResultMultiplier*>(freeSpinBonus->CurrentSpinMutator());
    FreeSpinsUpdated(GameUtils::Convert(_state->FreeSpinsRemaining),
                     GameUtils::Convert(_state->TotalFreeSpins),
                     multiplier ? multiplier->MultiplierValue : float(*result->Multiplier));
}

void GameViewBonusSpins::FreeSpinBonusStateChanged(FreeSpinStates state) {
    BottomBarController& bar = *View().BottomBarController();
    // Several states of the same spin may ask for the update, so it is skipped once the flag is
    // set.
    const auto update = [this] {
        if (!_startedUpdateFreeSpin) StartUpdateFromFreeSpinBonus();
    };
    switch (state) {
        case Intro:
            StartFreeSpinMusic();
            SetIsFreeSpinning(true);
            RefreshFreeSpinCounter();
            break;
        case Retriggering:
            RefreshFreeSpinCounter();
            // A spin with winning lines is not updated here, but left to the states that reward
            // it.
            if (!SpinModel::HasAny(freeSpinBonus->CurrentSpin()->PaylineResults)) update();
            break;
        case Spinning:
            bar.SetSpinButtonEnabled(false);
            RefreshFreeSpinCounter();
            // Asked on every spin, so that music that is already playing is not started again.
            if (!AudioManager::Instance()->IsMusicPlaying(
                    AudioManager::GetThemedEventName("Music", SlotsEngineMachineName(), "Scatter")))
                View().Audio()->StartThemeMusic("Scatter");
            break;
        case SpinningAfterResult:
            if (!_isFreeSpinning) bar.SetSpinButtonState(SpinButtonState::FreeSpin);
            bar.SetSpinButtonEnabled(true);
            break;
        case Evaluating: {  // a winning spin is updated when its lines are shown
            _startedUpdateFreeSpin = false;
            const auto spin = freeSpinBonus->CurrentSpin();
            const auto* const feature = View().Wins()->GetPostSpinPayoutFeature();
            const bool showsNothing =
                spin && !SpinModel::HasAny(spin->PaylineResults) && !SpinModel::HasAny(spin->ScatterResults);
            // Updates at once if there are no line or scatter results, if the total payout is
            // known and not positive, or if a payout feature was triggered. A spin that pays 50 on
            // a line without such a feature meets none of these, and is left for `RewardPaylines`.
            // Without a spin, only the feature counts.
            if (showsNothing || (spin && spin->TotalPayout && *spin->TotalPayout <= 0) ||
                (feature && feature->IsTriggered()))
                update();
            break;
        }
        case RewardPaylines:
            update();
            bar.SetSpinButtonEnabled(true);
            break;
        case RewardFeature: update(); break;
        case EvaluatingFinished:
            if (freeSpinBonus->CurrentSpinRetrigger()) RefreshFreeSpinCounter();  // spins were added
            bar.SetSpinButtonEnabled(true);
            break;
        case Outro:
            AudioManager::Instance()->FadeMusicOut();
            SetIsFreeSpinning(false);
            ShowSpinButtonUnlessFreeSpinningOrAutoSpinning(
                TheGameState().IsAutoSpinMode ? SpinButtonState::AutoSpin : SpinButtonState::Normal);
            // The button already has its state for the time after the free spins, but stays
            // disabled during the outro.
            bar.SetSpinButtonEnabled(false);
            break;
        default: break;
    }
}

void GameViewBonusSpins::StartFreeSpinMusic() {
    AudioManager& audio = *AudioManager::Instance();
    // An event from the configuration replaces both the theme music and its fade-in.
    if (const auto config = freeSpinBonus->Config(); config && config->IntroTransitionAudioEvent())
        return audio.Trigger(config->IntroTransitionAudioEvent());
    View().Audio()->StartThemeMusic("Scatter");
    audio.FadeMusicIn(AudioManager::GetThemedEventName("Music", TheGameState().GetCurrentTheme(), "Scatter"));
}

}  // namespace Slots
