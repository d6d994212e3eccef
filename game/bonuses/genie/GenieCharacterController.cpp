/*
 * Plays the genie's animations and decides when he is visible. Play puts him on a layer and starts
 * a trigger, and a routine then waits for the end state: after Invisible he is switched off, after
 * Genie_Idle_1 he stays beside the dialog until Hide. Meanwhile the animator calls CharacterEvent,
 * which passes on to the callback of the last Play.
 */
#include "game/bonuses/genie/GenieCharacterController.h"

#include "engine/animation/Animator.h"
#include "engine/object/Described.h"
#include "engine/render/Sorting.h"

namespace Slots {

using Engine::Component;
DESCRIBED(GenieCharacterController, Component);

void GenieCharacterController::CheckContent() {
    // WaitForState compares state names in a loop, so a missing state would keep it waiting for
    // ever.
    if (!animator->HasState(kInvisible) || !animator->HasState(kWaiting))
        throw std::runtime_error("his sequences end in the states Invisible and Genie_Idle_1");
}

void GenieCharacterController::Play(const char* layerName, const char* trigger, const char* endState,
                                    Callback onEvent) {
    callback = std::move(onEvent);
    Host().SetActive(true);
    ChangeLayer(layerName);
    Start(trigger, endState);
}

void GenieCharacterController::PlayImmediateBonus() {
    // A wait left over from an earlier sequence could switch him off in the middle of this one. No
    // new wait is started, so IsPlaying is false while he congratulates.
    _sequence.Stop();
    Host().SetActive(true);
    ChangeLayer("Overlay");
    animator->SetTrigger("Congratulations");
}

void GenieCharacterController::Hide() {
    // A trigger is of use only while he is visible; if he is already off, there is nothing to
    // leave.
    if (Host().IsActive()) Start("GenieExitBonus", kInvisible);
}

void GenieCharacterController::Start(const char* trigger, const char* endState) {
    _sequence.Stop();
    animator->SetTrigger(trigger);
    _sequence = StartRoutine(WaitForState(endState));
}

// The name is taken by value, so that the routine owns it across its waits.
Engine::Routine GenieCharacterController::WaitForState(std::string state) {
    // Two frames end before the first check. The animator may still be in the end state from last
    // time, and an immediate check would take that for the end of the new sequence.
    co_await Engine::EndOfFrame();
    do co_await Engine::EndOfFrame();
    while (!animator->CurrentState().IsName(state));
    if (state != kInvisible) co_return;
    animator->Rebind();  // clears triggers that would otherwise fire the next time he appears
    Host().SetActive(false);
}

void GenieCharacterController::CharacterEvent() {
    if (callback) callback();
}

void GenieCharacterController::ChangeLayer(const std::string& layerName) {
    characterMeshRenderer->SetSortingLayerName(layerName);
    // The sorting layer affects only the sorting group, so the animator's object gets the matching
    // object layer too.
    animator->Host().SetLayer(Engine::LayerOf(layerName));
}

}  // namespace Slots
