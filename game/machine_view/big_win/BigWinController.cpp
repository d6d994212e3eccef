/*
 * Runs one celebration from its first frame to the payout. OnStarted locks the spin button and
 * pauses the music, the animator's states then call the sound and counting functions, and
 * OnDisabled undoes the lock and the pause and pays. ExitBigWin and OnFrame merely destroy the
 * object, so the closing work belongs in OnDisabled.
 */
#include "game/machine_view/big_win/BigWinController.h"

#include "engine/animation/Animator.h"
#include "engine/object/Described.h"
#include "engine/scene/World.h"
#include "game/audio/AudioManager.h"
#include "game/core/numbers/Numbers.h"
#include "game/machine_view/BottomBarController.h"
#include "game/machine_view/GameViewUIController.h"
#include "game/machine_view/GameViewWins.h"
#include "game/slot/SlotGame.h"
#include "game/slot/SlotGameConfig.h"
#include "game/slot/SlotsEngine.h"
#include "game/slot/paylines/BasePaylineAudioController.h"
#include "game/slot/paylines/PaylinesConfig.h"
#include "game/state/GameState.h"
#include "game/ui/SlotsUtils.h"
#include "game/ui/widgets/CountingText.h"

namespace Slots {

using Engine::Component;
DESCRIBED(BigWinController, Component);

namespace {

void EnableSpinButton(bool enabled) {
    if (const auto bar = BottomBarController::Instance()) bar->SetSpinButtonEnabled(enabled);
}

}  // namespace

void BigWinController::OnStarted() {
    _slotGame = SlotsEngineGetCurrentGame();
    // Kept apart from the reference, so that OnFrame can tell a machine that has gone from one
    // that was never there.
    _hasMachine = _slotGame;
    EnableSpinButton(false);

    // The result is kept, so that OnDisabled resumes the music only if it was paused here.
    if (GameViewUIController::Instance() && !AudioManager::InstanceIsNull())
        _hasPausedMusic = AudioManager::Instance()->PauseMusicForSounds();
}

// Dialogs are not unloaded with the machine's scene, so the celebration has to end itself when its machine is
// gone.
void BigWinController::OnFrame() {
    if (_hasMachine && !_slotGame) Engine::Destroy(&Host());
}

// ---- Called by the animator's states ----

void BigWinController::TriggerIntroAudio() const {
    if (!AudioManager::InstanceIsNull()) AudioManager::Instance()->TriggerOneShot(_introAudioEvent);
}

void BigWinController::StartBigWinCounting(float stateTransitionTime) {
    _animateTextCounting->SetEndValue(WinAmount());
    // The count has to fit into the state: with 5 seconds, a delay of 0.35 and no padding it runs
    // for 4.65.
    _animateTextCounting->SetDuration(stateTransitionTime - _countingStartDelay - _countingFinishPadding);
    // Removed first, so that entering the state again does not add a second listener.
    _animateTextCounting->FinishedCounting().RemoveListenersOf(this);
    _animateTextCounting->FinishedCounting().Add(this, [this] { StopCountingSound(); });
    _countingStart = StartRoutine(StartCountingLater());
}

Engine::Routine BigWinController::StartCountingLater() {
    co_await Engine::Seconds(_countingStartDelay);
    _animateTextCounting->StartCounting();
}

std::int64_t BigWinController::WinAmount() const {
    constexpr std::int64_t kWithoutMachine = 1'000'000;
    // An override comes first, then the win of the reels; the fixed sum stands in when there is no
    // machine or view.
    if (_overridenBigWinValue > 0) return _overridenBigWinValue;
    const auto view = GameViewUIController::Instance();
    return TheGameState().CurrentMachineState() && view ? view->Wins()->PreviousReelsWin() : kWithoutMachine;
}

void BigWinController::SkipCelebration() {
    _celebrationAnimator->SetBool("Skip", true);
    // A tap may come during the start delay. If the routine went on, it would start the count
    // again after it has been finished below.
    _countingStart.Stop();
    // Set again, because the skip may come before StartBigWinCounting has set it.
    _animateTextCounting->SetEndValue(WinAmount());
    _animateTextCounting->FinishCounting();
    StopCountingSound();
}

void BigWinController::StopCountingSound() const {
    if (!AudioManager::InstanceIsNull()) AudioManager::Instance()->StopSound(_countFinishedAudioEvent);
}

void BigWinController::TriggerOutroAudio() const {
    if (AudioManager::InstanceIsNull()) return;
    AudioManager::Instance()->StopSound(_introAudioEvent);
    AudioManager::Instance()->TriggerOneShot(_outroAudioEvent);
}

void BigWinController::ExitBigWin() { Engine::Destroy(&Host()); }

// ---- End ----

void BigWinController::OnDisabled() {
    // Destroying the object below may disable it again, and the win must not be paid twice.
    if (std::exchange(_isOver, true)) return;
    EnableSpinButton(true);
    StopCountingSound();
    if (_hasPausedMusic && !AudioManager::InstanceIsNull()) AudioManager::Instance()->MusicUnPause();
    BigWinFinished();  // listeners may change the music afterwards
    PlayMachinesBells();
    const auto view = GameViewUIController::Instance();
    if (view && _overridenBigWinValue <= 0) view->Wins()->PayoutCoins({});  // a bonus pays its own total
    Engine::Destroy(&Host());
}

// Plays a sound after the celebration, on machines that have one.
void BigWinController::PlayMachinesBells() const {
    const auto view = GameViewUIController::Instance();
    // The machine may be gone by now, which is one of the ways a celebration ends.
    const auto& lines = _slotGame ? _slotGame->Config()->PaylinesConfig() : nullptr;
    if (view && lines && lines->PaylineAudioController())
        lines->PaylineAudioController()->PlayPostDialogPaylineAudio(
            view->Wins()->PreviousReelsWin(), GameUtils::Convert(_slotGame->CurrentBetAmount()));
}

}  // namespace Slots
