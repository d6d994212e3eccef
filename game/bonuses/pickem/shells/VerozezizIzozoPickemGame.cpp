/*
 * Leads the player from the reels to the board and back, with pauses that wait for the animator.
 * Closing the intro dialog starts `TravelToBoard`, which opens the time for wiggles, and closing
 * the outro dialog starts `TravelBack`, which ends the game. In between, `OnFrame` counts idle
 * time until the first pick reports that it is finished.
 */
#include "game/bonuses/pickem/shells/VerozezizIzozoPickemGame.h"

#include "engine/animation/Animator.h"
#include "engine/object/Clock.h"
#include "engine/object/Described.h"
#include "game/audio/AudioManager.h"
#include "game/bonuses/pickem/PickemOutroDialog.h"
#include "game/bonuses/pickem/shells/VerozezizIzozoPickemSelection.h"

namespace Slots {

DESCRIBED(VerozezizIzozoPickemGame, PickemGame);

// Seconds, matched to the animation clips.
constexpr float kReelsFade = 2, kCameraPan = 3;

void VerozezizIzozoPickemGame::Initialize(SlotGame* slotGame) {
    PickemGame::Initialize(slotGame);
    // One finished pick ends the wiggling for the rest of the round, since only `TravelToBoard`
    // sets the flag again.
    for (PickemSelection* pick : pickemSelections)
        pick->SelectionFinished.Add(this, [this](PickemSelection*) { _isPlayerSelecting = false; });
}

void VerozezizIzozoPickemGame::PlayAnimationEventAudio(std::shared_ptr<AudioEvent> argAudioEvent) {
    // Sounds are optional, so an event that was not authored is skipped.
    if (argAudioEvent) AudioManager::Instance()->Trigger(argAudioEvent);
}

// ---- From the reels to the board ----

Engine::Routine VerozezizIzozoPickemGame::AnimateSymbols() {
    co_await PickemGame::AnimateSymbols();
    ShowingFinished();
}

Engine::Routine VerozezizIzozoPickemGame::TravelToBoard() {
    animator->SetTrigger("TriggerShow");
    // The board is ready after the fade and the pan, 2 + 3 = 5 seconds. A change to the clips
    // needs the same change to these constants.
    co_await Engine::Seconds(kReelsFade + kCameraPan);
    IntroFinished();
    _isPlayerSelecting = true;
    _currentIdleTime = 0;
    PlayAnimationEventAudio(_onSelectionsShowAudioEvent);
}

// The last pick never wiggles, unless it is the only one.
void VerozezizIzozoPickemGame::OnFrame() {
    if (!_isPlayerSelecting) return;
    _currentIdleTime += Engine::Time().delta;
    if (_currentIdleTime < TimeBetweenSelectionWiggle) return;
    _currentIdleTime = 0;
    PlayAnimationEventAudio(_selectionWiggleAudioEvent);
    // The upper bound is exclusive: five picks give an index from 0 to 3, and a single pick gives
    // 0.
    const int index = Engine::RandomInteger(0, std::max(1, int(pickemSelections.size()) - 1));
    if (auto* pick = dynamic_cast<VerozezizIzozoPickemSelection*>(pickemSelections[index].Get()))
        pick->SetWiggleTrigger();
}

// ---- Back to the reels ----

void VerozezizIzozoPickemGame::AnnounceEnd() {
    PlayAnimationEventAudio(_selectionsConvergeAudioEvent);
    // The flag silences the whole announcement of the base class, not just a part of it.
    if (!_skipDefaultPickemLostAudioEvent) PickemGame::AnnounceEnd();
}

void VerozezizIzozoPickemGame::ShowTotal(PickemOutroDialog& outro, std::uint64_t total, Callback closed) {
    // Only pressed picks with a prize count as wins. Pressed picks worth 50, 0 and 20 make 2.
    const auto wins = std::ranges::count_if(
        pickemSelections, [](const auto& pick) { return pick->WasSelected && pick->Value > 0; });
    outro.Show(std::int32_t(wins), total, std::move(closed));
}

Engine::Routine VerozezizIzozoPickemGame::TravelBack() {
    animator->SetTrigger("TriggerHide");
    // Only the fade is waited for, so `Finished` comes after 2 seconds and not after 5.
    co_await Engine::Seconds(kReelsFade);
    Finished();
}

}  // namespace Slots
