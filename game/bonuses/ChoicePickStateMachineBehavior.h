#pragma once

#include "engine/animation/StateBehaviour.h"
#include "engine/object/Event.h"

namespace Slots {

// Tells a choice that its "picked" animation has reached the state that carries this behaviour.
class ChoicePickStateMachineBehavior : public Engine::StateBehaviour {
public:
    Engine::Event<> Finished;

    void OnStateEnter(Engine::Animator&, const Engine::StateInfo&) override { Finished(); }
};

}  // namespace Slots
