#pragma once

#include <memory>

#include "game/bonuses/pickem/PickemGame.h"

namespace Slots {

class AudioEvent;

// A board that the player travels to, and back from: its animator has "TriggerShow" and "TriggerHide" for
// that. Until his first pick, now and then one of them wiggles.
class VerozezizIzozoPickemGame : public PickemGame {
public:
    void Initialize(SlotGame* slotGame) override;
    void PlayAnimationEventAudio(std::shared_ptr<AudioEvent> argAudioEvent);  // for its clips

    void OnFrame() override;

private:
    Engine::Routine AnimateSymbols() override;
    void OnIntroDialogClosed() override { StartRoutine(TravelToBoard()); }
    Engine::Routine TravelToBoard();
    void AnnounceEnd() override;
    void ShowTotal(PickemOutroDialog& outro, std::uint64_t total, Callback closed) override;
    void OnOutroDialogClosed() override { StartRoutine(TravelBack()); }
    Engine::Routine TravelBack();

    bool _isPlayerSelecting = false;
    float _currentIdleTime = 0;

    float TimeBetweenSelectionWiggle = 3;  // seconds
    std::shared_ptr<AudioEvent> _onSelectionsShowAudioEvent, _selectionWiggleAudioEvent,
        _selectionsConvergeAudioEvent;
    bool _skipDefaultPickemLostAudioEvent = false;
    AUTHORED(VerozezizIzozoPickemGame, TimeBetweenSelectionWiggle, _onSelectionsShowAudioEvent,
             _selectionWiggleAudioEvent, _selectionsConvergeAudioEvent, _skipDefaultPickemLostAudioEvent,
             PlayAnimationEventAudio)
};

}  // namespace Slots
