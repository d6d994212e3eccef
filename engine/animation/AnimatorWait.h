#pragma once

#include <string>

#include "engine/animation/Animator.h"
#include "engine/object/Routine.h"

namespace Engine {

// To show an animation and go on when it is over. The wait ends when the animator leaves the state, at the
// latest when the state has been played once. Where there is nothing to wait for (no animator, one that is
// switched off or stands still, no such state), it is over at once: a fault in the content costs the
// animation, not the game.
//
//     co_await PlayToEnd(_animator, "Reveal");
//     co_await TriggerToEnd(_animator, "triggerShow", "Base Layer.Show");
Routine PlayToEnd(Ref<Animator> animator, std::string state);
Routine TriggerToEnd(Ref<Animator> animator, std::string trigger, std::string state);

// The same for a state that something else has brought about.
Routine StateToEnd(Ref<Animator> animator, std::string state);

}  // namespace Engine
