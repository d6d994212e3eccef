#pragma once

#include "engine/animation/StateBehaviour.h"
#include "engine/object/Event.h"

namespace Engine {

// Tells other components that the animator has entered or left the state that carries it.
class SimpleStateMachineBehavior : public StateBehaviour {
public:
    Event<const StateInfo&> StateEnter, StateExit;

    void OnStateEnter(Animator&, const StateInfo& state) override { StateEnter(state); }
    void OnStateExit(Animator&, const StateInfo& state) override { StateExit(state); }
};

}  // namespace Engine
