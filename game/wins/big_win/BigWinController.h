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

// The celebration of a big win: it counts up to the win, can be skipped with a tap, and pays the win when it
// goes, however it goes.
class BigWinController : public Engine::Component {
public:
    Engine::Event<> BigWinFinished;  // once, when it is switched off or destroyed

    void OverrideWinAmount(std::int64_t amount);  // instead of what the reels have won; 0: the reels' win
    void SkipCelebration();

    // By the animator, as it enters and leaves its states.
    void StartBigWinCounting(float stateTransitionTime);
    void TriggerIntroAudio();
    void TriggerOutroAudio();
    void ExitBigWin();

private:
    std::int64_t _overridenBigWinValue = 0;
};

}  // namespace Slots
