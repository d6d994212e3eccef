#pragma once

#include "engine/animation/StateBehaviour.h"
#include "engine/object/Event.h"

namespace Slots {

// Tells a choice that the animation of its being picked has come to the state that carries it.
class ChoicePickStateMachineBehavior : public Engine::StateBehaviour {
public:
    Engine::Event<> Finished;

    void OnStateEnter(Engine::Animator&, const Engine::StateInfo&) override { Finished(); }
};

}  // namespace Slots
