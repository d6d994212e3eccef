/*
 * Plays the moves of the view and of the sign as routines for a caller to await. Each one hands a
 * trigger and the state that it leads to over to the animator, and CheckContent makes sure
 * beforehand that those states exist.
 */
#include "game/bonuses/wheels/VedozOvAzazovCameraController.h"

#include "engine/animation/AnimatorWait.h"
#include "engine/object/Described.h"

namespace Slots {

using Engine::Component;
DESCRIBED(VedozOvAzazovCameraController, Component);
DESCRIBED(VedozOvAzazovLookUpIndicator, Component);

// Reports a missing state by name when the content is checked. The names have to match those that
// the routines pass to TriggerToEnd.
static void RequireMoves(const Engine::Animator& animator, std::initializer_list<const char*> states) {
    for (const char* state : states)
        if (!animator.HasState(state))
            throw std::runtime_error(std::string("its animator lacks the state ") + state);
}

// Listeners hear of the start before the trigger is set, and of the end only once the wait is
// over.
Engine::Routine VedozOvAzazovCameraController::AnimateLookAtWheel() {
    BeginTransitionToWheel();
    co_await Engine::TriggerToEnd(_animator, "TriggerLookAtWheel", "LookAtWheel");
    FinishedTransitionToWheel();
}
Engine::Routine VedozOvAzazovCameraController::AnimateLookAtReels() {
    return Engine::TriggerToEnd(_animator, "TriggerLookAtReels", "LookAtReels");
}
void VedozOvAzazovCameraController::CheckContent() {
    RequireMoves(*_animator, {"LookAtWheel", "LookAtReels"});
}

Engine::Routine VedozOvAzazovLookUpIndicator::RotateIn() {
    return Engine::TriggerToEnd(_animator, "TriggerRotateIn", "Indicator_RotateIn");
}
Engine::Routine VedozOvAzazovLookUpIndicator::RotateOut() {
    return Engine::TriggerToEnd(_animator, "TriggerRotateOut", "Indicator_RotateOut");
}
void VedozOvAzazovLookUpIndicator::CheckContent() {
    RequireMoves(*_animator, {"Indicator_RotateIn", "Indicator_RotateOut"});
}

}  // namespace Slots
