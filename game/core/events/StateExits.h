/*
 * Connects a component to the moment when an animator leaves a state, through the `StateExit`
 * event of the animator's state behaviours. The owner is passed along with the callback, and
 * removal goes by the owner alone, so the caller need not keep the callback.
 */
#pragma once

#include <functional>

#include "engine/animation/Animator.h"
#include "engine/animation/SimpleStateMachineBehavior.h"

namespace Slots {

// `owner` hears of each state with a `SimpleStateMachineBehavior` that the animator leaves.
inline void ListenToStateExits(Engine::Animator& animator, Engine::Component* owner,
                               const std::function<void(const Engine::StateInfo&)>& left) {
    for (auto* behaviour : animator.GetBehaviours<Engine::SimpleStateMachineBehavior>())
        behaviour->StateExit.Add(owner, [left](const Engine::StateInfo& state) { left(state); });
}
inline void StopListeningToStateExits(Engine::Animator& animator, Engine::Component* owner) {
    for (auto* behaviour : animator.GetBehaviours<Engine::SimpleStateMachineBehavior>())
        behaviour->StateExit.RemoveListenersOf(owner);
}

// For `CheckContent` of whoever waits for that.
inline void RequireStateExit(Engine::Animator& animator, const std::string& state) {
    // Lacking either the state or a behaviour is enough to throw, and the message names only the
    // state.
    if (!animator.HasState(state) || !animator.GetBehaviour<Engine::SimpleStateMachineBehavior>())
        throw std::runtime_error("its animator needs the state " + state + ", which tells when it is left");
}

}  // namespace Slots
