#pragma once

#include "engine/animation/Animator.h"
#include "engine/animation/SimpleStateMachineBehavior.h"

namespace Slots {

// Has a component told of each state that the animator enters, if that carries a
// "SimpleStateMachineBehavior".
template <class Owner>
void HearStateEntries(Engine::Animator& animator, Owner* owner,
                      void (Owner::*hear)(const Engine::StateInfo&)) {
    for (auto* behavior : animator.GetBehaviours<Engine::SimpleStateMachineBehavior>())
        behavior->StateEnter.Add(owner, hear);
}

}  // namespace Slots
