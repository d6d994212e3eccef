#pragma once

#include <string>

#include "engine/animation/Animator.h"
#include "engine/object/Routine.h"

namespace Engine {

// Routines that show an animation and end when it is over: when the animator leaves the state, or has played
// it once. Without an animator or such a state, or if the animator is off or stands still, they end at once.
// So a fault in the content costs the animation, and not the game.
//
//     co_await PlayToEnd(_animator, "Reveal");
//     co_await TriggerToEnd(_animator, "triggerShow", "Base Layer.Show");
Routine PlayToEnd(Ref<Animator> animator, std::string state);
Routine TriggerToEnd(Ref<Animator> animator, std::string trigger, std::string state);

// Waits in the same way for a state that is already playing.
Routine StateToEnd(Ref<Animator> animator, std::string state);

}  // namespace Engine
