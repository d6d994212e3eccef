#pragma once

#include <memory>

#include "game/bonuses/pickem/PickemGame.h"

namespace Slots {

class AudioEvent;

// A board to which the camera travels, and back at the end, with the triggers "TriggerShow" and
// "TriggerHide". Until the player presses a pick, a random one wiggles now and then.
class VerozezizIzozoPickemGame : public PickemGame {
public:
    void Initialize(SlotGame* slotGame) override;
    void PlayAnimationEventAudio(std::shared_ptr<AudioEvent> argAudioEvent);  // called by animation clips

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
