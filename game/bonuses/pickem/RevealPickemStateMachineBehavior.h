#pragma once

#include "engine/animation/StateBehaviour.h"
#include "engine/object/Event.h"

namespace Slots {

// Tells a pick that it is uncovered, when its animator leaves the state that carries this behaviour.
class RevealPickemStateMachineBehavior : public Engine::StateBehaviour {
public:
    Engine::Event<> Finished;

    void OnStateExit(Engine::Animator&, const Engine::StateInfo&) override { Finished(); }
};

}  // namespace Slots
