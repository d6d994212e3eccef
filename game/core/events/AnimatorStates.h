#pragma once

#include <stdexcept>
#include <string>

#include "engine/animation/Animator.h"
#include "engine/animation/SimpleStateMachineBehavior.h"

// Tell components when an animator enters or leaves a state. Only states that carry a
// "SimpleStateMachineBehavior" are reported. `hear` is an operation of the owner, or a function:
//
//     HearStateExits(*_animator, this, &WildSymbolReveal::OnStateLeft);
namespace Slots {

template <class Owner, class Hear>
void HearStateEntries(Engine::Animator& animator, Owner* owner, Hear hear) {
    for (auto* behaviour : animator.GetBehaviours<Engine::SimpleStateMachineBehavior>())
        behaviour->StateEnter.Add(owner, hear);
}
template <class Owner, class Hear>
void HearStateExits(Engine::Animator& animator, Owner* owner, Hear hear) {
    for (auto* behaviour : animator.GetBehaviours<Engine::SimpleStateMachineBehavior>())
        behaviour->StateExit.Add(owner, hear);
}
inline void StopHearingStates(Engine::Animator& animator, const Engine::Object* owner) {
    for (auto* behaviour : animator.GetBehaviours<Engine::SimpleStateMachineBehavior>()) {
        behaviour->StateEnter.RemoveListenersOf(owner);
        behaviour->StateExit.RemoveListenersOf(owner);
    }
}

// For the `CheckContent` of components that wait for the end of a state: throws if the animator would never
// report it.
inline void RequireStateExit(Engine::Animator& animator, const std::string& state) {
    if (!animator.HasState(state) || !animator.GetBehaviour<Engine::SimpleStateMachineBehavior>())
        throw std::runtime_error("its animator needs the state " + state + ", which tells when it is left");
}

}  // namespace Slots
