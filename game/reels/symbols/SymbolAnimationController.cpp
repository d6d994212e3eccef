/*
 * Runs and stops an object's animation by enabling and disabling its Animator. OnCreated fetches
 * the Animator before it stops it, and the other methods rely on that reference.
 */
#include "game/reels/symbols/SymbolAnimationController.h"

#include "engine/animation/Animator.h"
#include "engine/animation/AnimatorController.h"
#include "engine/object/Described.h"

namespace Slots {

using Engine::Component;
DESCRIBED(SymbolAnimationController, Component);

void SymbolAnimationController::OnCreated() {
    controller = Get<Engine::Animator>();
    SetStopped();
}

void SymbolAnimationController::SetStopped() { controller->SetEnabled(false); }
void SymbolAnimationController::SetFreeRunning() { controller->SetEnabled(true); }

void SymbolAnimationController::SetFreeRunning(float duration) {
    SetFreeRunning();
    StartRoutine(StopAfter(duration));
}

Engine::Routine SymbolAnimationController::StopAfter(float seconds) {
    co_await Engine::Seconds(seconds);
    SetStopped();
}

void SymbolAnimationController::AdjustSpeedForDuration(float duration) {
    // A clip of 2 seconds and a duration of 4 give speed 0.5. A duration of zero or less leaves
    // the speed as it was, which also avoids a division by zero.
    if (duration > 0) controller->SetSpeed(controller->Controller()->FirstClipLength() / duration);
}

}  // namespace Slots
