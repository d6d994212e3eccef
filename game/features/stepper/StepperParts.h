#pragma once

#include <vector>

#include "engine/scene/Component.h"

namespace Engine {
class Animator;
}

// The moving and shining parts of a cabinet. Each part reacts to the machine by itself.
namespace Slots {

class SlotGame;

// A drum. Its animator plays "Spin" while its reel spins, starting from where it stopped last time, and then
// "Default".
class StepperReel : public Engine::Component {
public:
    void Initialize(SlotGame& slotGame);

private:
    Engine::Ref<Engine::Animator> _animator;
    int _index = 0;  // of the drum's reel
    AUTHORED(StepperReel, _animator, _index)

    float _spinTime = 0;  // as a part of the clip's length
};

// The window in front of the drums, which is lit while a win is shown, and the lights around it.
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

// The lamp of a payline.
class StepperPayline : public Engine::Component {
public:
    int Index = 0;
    void TurnOn();
    void TurnOff();

private:
    Engine::Ref<Engine::Animator> _animator;
    AUTHORED(StepperPayline, Index, _animator)
};

// Lights the lamp of each payline that is shown. The lamps stay on until the next spin.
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
