#pragma once

#include <cstdint>
#include <string>

#include "engine/object/Event.h"
#include "engine/scene/Component.h"

namespace Engine {
class Animator;
}

namespace Slots {

class CountingText;
class SlotGame;

// The celebration of a big win. Its animator goes through the states "EpicWinShowing", in which the win is
// counted, and "EpicWinZoomOut"; both need a `BigWinStateMachine`. A tap skips ahead. However the celebration
// ends, it pays out the win.
class BigWinController : public Engine::Component {
public:
    Engine::Event<> BigWinFinished;  // raised once, when the object is deactivated or destroyed

    // 0 for the win of the reels.
    void OverrideWinAmount(std::int64_t amount) { _overridenBigWinValue = amount; }
    void SkipCelebration();

    // Called when the animator enters and leaves its states.
    void TriggerIntroAudio() const;
    void StartBigWinCounting(float stateTransitionTime);  // seconds for which the win can be shown
    void TriggerOutroAudio() const;
    void ExitBigWin();

    void OnStarted() override;
    void OnFrame() override;
    void OnDisabled() override;

private:
    Engine::Routine StartCountingLater();
    void StopCountingSound() const;
    std::int64_t WinAmount() const;
    void PlayMachinesBells() const;

    Engine::Ref<CountingText> _animateTextCounting;
    Engine::Ref<Engine::Animator> _celebrationAnimator;
    std::string _introAudioEvent = "01_BigWin_a_intro_event";
    std::string _outroAudioEvent = "01_BigWin_b_tail_end_event";
    std::string _countFinishedAudioEvent = "payout_loop_count_event";  // stopped when the count ends
    float _countingStartDelay = 0.35f, _countingFinishPadding = 0;     // in seconds

    std::int64_t _overridenBigWinValue = 0;
    Engine::Ref<SlotGame> _slotGame;
    Engine::RoutineHandle _countingStart;
    bool _hasMachine = false, _isOver = false, _hasPausedMusic = false;

    AUTHORED(BigWinController, _animateTextCounting, _celebrationAnimator, _introAudioEvent, _outroAudioEvent,
             _countFinishedAudioEvent, _countingStartDelay, _countingFinishPadding, SkipCelebration)
};

}  // namespace Slots
