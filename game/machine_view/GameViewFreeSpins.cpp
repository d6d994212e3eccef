/*
 * Keeps the bars, the spin button and the music in step with a free-spin bonus. StartFreeSpins
 * attaches the view to the bonus's StateChanged event, FreeSpinBonusStateChanged then picks the
 * reaction to a state, and EndFreeSpins detaches the view and restores the payline animation. The
 * bars read freeSpinBonusState, a snapshot that must be refreshed before use. After a spin,
 * StartUpdateFromFreeSpinBonus pauses the bonus and runs the spin's events, with a flag that keeps
 * it to one run per spin.
 */
#include "engine/object/Log.h"
#include "game/audio/AudioManager.h"
#include "game/bonuses/free_spins/FreeSpinBonus.h"
#include "game/core/numbers/Numbers.h"
#include "game/machine_view/BonusFrame.h"
#include "game/machine_view/BottomBarController.h"
#include "game/machine_view/GameViewUIController.h"
#include "game/machine_view/SlotsEngine.h"
#include "game/slot/IFeature.h"
#include "game/slot/ResultMultiplier.h"
#include "game/spin_service/model/FreeSpins.h"
#include "game/spin_service/model/SpinResult.h"
#include "game/startup/state/GameState.h"

// Free spins: the bars count them, and between two of them the view does for each what it does after any
// spin.
namespace Slots {

using enum FreeSpinStates;

static const FramesBonus<FreeSpinBonus> frame({.atSetUp = [](GameViewUIController& view, IBonus& bonus) {
    // The cast to a reference throws std::bad_cast if the bonus is of another type, so this frame
    // must only be given free-spin bonuses.
    view.StartFreeSpins(dynamic_cast<FreeSpinBonus&>(bonus));
    return true;
}});

// ---- The bars ----

void GameViewUIController::SetIsFreeSpinning(bool isFreeSpinning) {
    // Only a change reaches the bars. StartFreeSpins and the Intro state both pass true, and the
    // second call ends here.
    if (std::exchange(_isFreeSpinning, isFreeSpinning) == isFreeSpinning) return;
    // With the override, the flag still changes but the bars are left alone.
    if (!_freeSpinUIControlOverride) EnableFreeSpinUI(isFreeSpinning);
}

void GameViewUIController::EnableFreeSpinUI(bool show) {
    ShowFreeSpinUI(show);
    // Without a bonus, the counters are emptied and the multiplier goes back to 1.
    if (!freeSpinBonus) return FreeSpinsUpdated(0, 0, 1);
    ForceUpdateFreeSpinBonusState();
    // The total is passed for the remaining spins as well, so 10 awarded spins appear as 10 of 10
    // until UpdateFreeSpinSpinning brings the real count.
    const int total = GameUtils::Convert(freeSpinBonusState->TotalFreeSpins);
    FreeSpinsUpdated(total, total, freeSpinBonusState->CurrentMultiplier);
}

// Takes a new snapshot instead of changing the old one, so whoever holds the old pointer keeps
// consistent values. Without a bonus, the last snapshot stays.
void GameViewUIController::ForceUpdateFreeSpinBonusState() {
    if (freeSpinBonus)
        freeSpinBonusState = std::make_shared<FreeSpinBonusState>(freeSpinBonus->GetFreeSpinBonusState());
}

// Free spins come first and lock the button, whatever state is asked for. Auto-spin leaves it
// untouched. Otherwise only Normal, AutoSpin and Stop are applied, and a state such as Skip is
// ignored.
void GameViewUIController::ShowSpinButtonUnlessFreeSpinningOrAutoSpinning(SpinButtonState state) {
    if (_isFreeSpinning) return _bottomBarController->SetSpinButtonEnabled(false);
    if (TheGameState().IsAutoSpinMode) return;
    if (state == SpinButtonState::Normal || state == SpinButtonState::AutoSpin ||
        state == SpinButtonState::Stop)
        _bottomBarController->SetSpinButtonState(state);
}

// ---- Their beginning and end ----

void GameViewUIController::StartFreeSpins(Slots::FreeSpinBonus& bonus) {
    freeSpinBonus = &bonus;
    _playsFreeSpins = currentBonus;
    // Must be known before SetIsFreeSpinning below, which reads it to decide whether the bars are
    // switched.
    _freeSpinUIControlOverride = bonus.Config() && bonus.Config()->FreeSpinUIControlOverride();
    bonus.StateChanged.Add(this, &GameViewUIController::FreeSpinBonusStateChanged);
    // Saved before it is replaced, because EndFreeSpins puts this type back.
    _freeSpinIntroSpinState = SlotsEnginePaylineAnimationType();
    SlotsEngineSetPaylineAnimationType(PaylineManager::PaylineAnimationType::FreeSpins);
    SetIsFreeSpinning(true);
    StartRoutine(UpdateFreeSpinSpinning());
    ShowSpinButtonUnlessFreeSpinningOrAutoSpinning(SpinButtonState::Stop);
}

void GameViewUIController::EndFreeSpins() {
    // The handler has to be removed while the pointer is still set, so this must not be called
    // without a running bonus.
    freeSpinBonus->StateChanged.Remove(this, &GameViewUIController::FreeSpinBonusStateChanged);
    freeSpinBonus = nullptr;
    _playsFreeSpins = nullptr;
    SetIsFreeSpinning(false);
    SlotsEngineSetPaylineAnimationType(_freeSpinIntroSpinState);
}

// ---- Each of them ----

Engine::Routine GameViewUIController::UpdateFreeSpinSpinning() {
    // The bonus may end during this wait, which is why the pointer is tested only afterwards.
    co_await Engine::EndOfFrame();
    const auto result = freeSpinBonus ? freeSpinBonus->Message() : nullptr;
    if (!result) {
        Engine::LogError("Trying to update free spins after the bonus is null");
        co_return;
    }
    ForceUpdateFreeSpinBonusState();
    // Without both values there is nothing reliable to show, so the bars keep their last numbers,
    // though the snapshot is already new.
    if (!result->SpinsAwarded || !result->Multiplier) co_return;
    // A multiplier on the current spin goes before the one in the result: with 5 on the spin and 2
    // in the result, the bars show 5.
    const auto* multiplier = dynamic_cast<const ResultMultiplier*>(freeSpinBonus->CurrentSpinMutator());
    FreeSpinsUpdated(GameUtils::Convert(freeSpinBonusState->FreeSpinsRemaining),
                     GameUtils::Convert(freeSpinBonusState->TotalFreeSpins),
                     multiplier ? multiplier->MultiplierValue : float(*result->Multiplier));
}

// The bonus waits while the bars catch up with its last spin; the last event in the queue lets it go on.
Engine::Routine GameViewUIController::StartUpdateFromFreeSpinBonus() {
    _startedUpdateFreeSpin = true;
    freeSpinBonus->Pause();
    co_await Engine::EndOfFrame();
    ForceUpdateFreeSpinBonusState();
    LogSpin();
    AddSpinEvents(true);
    // Called after the spin's events are queued and before they are processed. The member is
    // emptied first, so the callback may set a new one.
    if (const auto finished = std::exchange(_finishedAllBonusesEvent, nullptr)) finished();
    ProcessSpinEvents();
}

void GameViewUIController::FreeSpinBonusStateChanged(FreeSpinStates state) {
    Slots::BottomBarController& bar = *_bottomBarController;
    // Several states of one spin can ask for this update. The first starts it, and the others do
    // nothing until Evaluating clears the flag for the next spin.
    const auto update = [this] {
        if (!_startedUpdateFreeSpin) StartRoutine(StartUpdateFromFreeSpinBonus());
    };
    switch (state) {
        case Intro:
            StartFreeSpinMusic();
            SetIsFreeSpinning(true);
            StartRoutine(UpdateFreeSpinSpinning());
            break;
        case Retriggering: StartRoutine(UpdateFreeSpinSpinning()); break;
        case Spinning:
            bar.SetSpinButtonEnabled(false);
            StartRoutine(UpdateFreeSpinSpinning());
            // Spinning comes up again for later spins, so the music is started only if it is not
            // playing yet; otherwise it would be started anew.
            if (!AudioManager::Instance()->IsMusicPlaying(
                    AudioManager::GetThemedEventName("Music", SlotsEngineMachineName(), "Scatter")))
                StartThemeMusic("Scatter");
            break;
        case SpinningAfterResult:
            if (!_isFreeSpinning) bar.SetSpinButtonState(SpinButtonState::FreeSpin);
            bar.SetSpinButtonEnabled(true);
            break;
        case Evaluating: {  // a spin that has won waits for its lines
            _startedUpdateFreeSpin = false;
            const auto spin = freeSpinBonus->CurrentSpin();
            const auto* const feature = GetPostSpinPayoutFeature();
            // A payout of 0 starts the update now, while 500 leaves it to RewardPaylines. A
            // missing payout does not count as a loss. A triggered feature starts the update
            // whatever the spin has paid.
            if ((spin && spin->TotalPayout && *spin->TotalPayout <= 0) || (feature && feature->IsTriggered()))
                update();
            break;
        }
        case RewardPaylines:
            update();
            bar.SetSpinButtonEnabled(true);
            break;
        case RewardFeature: update(); break;
        case EvaluatingFinished: bar.SetSpinButtonEnabled(true); break;
        case Outro:
            AudioManager::Instance()->MusicStop();
            // Cleared before the button is set below; with the flag still on, that call would only
            // disable the button and skip its state.
            SetIsFreeSpinning(false);
            ShowSpinButtonUnlessFreeSpinningOrAutoSpinning(
                TheGameState().IsAutoSpinMode ? SpinButtonState::AutoSpin : SpinButtonState::Normal);
            bar.SetSpinButtonEnabled(false);
            break;
        default: break;
    }
}

void GameViewUIController::StartFreeSpinMusic() {
    AudioManager& audio = *AudioManager::Instance();
    // A transition sound from the bonus's configuration replaces the theme music here, so nothing
    // is faded in on that path.
    if (const auto config = freeSpinBonus->Config(); config && config->IntroTransitionAudioEvent())
        return audio.Trigger(config->IntroTransitionAudioEvent());
    StartThemeMusic("Scatter");
    audio.FadeMusicIn(AudioManager::GetThemedEventName("Music", TheGameState().GetCurrentTheme(), "Scatter"));
}

}  // namespace Slots
