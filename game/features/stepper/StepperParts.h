#pragma once

#include <vector>

#include "engine/scene/Component.h"

namespace Engine {
class Animator;
}

// What moves and lights up in a cabinet. Each part follows the machine by itself.
namespace Slots {

class SlotGame;

// A drum. Its animator plays "Spin" while its reel turns, from where it left off, and "Default" after that.
class StepperReel : public Engine::Component {
public:
    void Initialize(SlotGame& slotGame);

private:
    Engine::Ref<Engine::Animator> _animator;
    int _index = 0;  // of its reel
    AUTHORED(StepperReel, _animator, _index)

    float _spinTime = 0;  // in parts of the clip
};

// The window of the drums, which is on while a win is shown, and the lights around it.
class StepperReelBank : public Engine::Component {
public:
    void Initialize(SlotGame& slotGame);
    void HandleAnticipationOn();
    void HandleAnticipationOff();

private:
    void TurnOff();

    Engine::Ref<Engine::Animator> ReelBankAnimator, _lightsAnimator;
    AUTHORED(StepperReelBank, ReelBankAnimator, _lightsAnimator)

    bool _isOn = false;
};

// The lamp of a line.
class StepperPayline : public Engine::Component {
public:
    int Index = 0;
    void TurnOn();
    void TurnOff();

private:
    Engine::Ref<Engine::Animator> _animator;
    AUTHORED(StepperPayline, Index, _animator)
};

// Lights the lamp of each line that is shown. They burn until the next spin.
class StepperPaylineController : public Engine::Component {
public:
    void Initialize(SlotGame& slotGame);

private:
    void Light(int paylineIndex);

    std::vector<Engine::Ref<StepperPayline>> _paylines;
    AUTHORED(StepperPaylineController, _paylines)

    bool _mayLight = false;
};

}  // namespace Slots
