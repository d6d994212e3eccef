/*
 * Plays two kinds of animator-driven animations and turns the exit from certain animator states
 * into finish events. Both classes activate their object before setting a trigger, listen to the
 * state machine only while enabled, and deactivate the object after the closing state.
 */
#include "game/free_spins/TarvoAnimation.h"

#include "engine/animation/Animator.h"
#include "engine/animation/SimpleStateMachineBehavior.h"
#include "engine/object/Described.h"

namespace Slots {

using Engine::HashOf;
DESCRIBED(TarvoAnimation, FreeSpinStartAnimation);
DESCRIBED(TarvoStartAnimation, FreeSpinStartAnimation);

// ---- The animation that stays ----

void TarvoAnimation::OnEnabled() {
    for (auto* behaviour : _animator->GetBehaviours<Engine::SimpleStateMachineBehavior>()) {
        behaviour->StateExit.Add(this, &TarvoAnimation::OnStateExit);
        _simpleBehaviour.emplace_back(behaviour);
    }
}

void TarvoAnimation::Reset() {
    // The list is emptied before the loop, so enabling the object again starts with a fresh one
    // and does not register a behaviour twice. Entries whose behaviour is gone are skipped.
    for (const auto& behaviour : std::exchange(_simpleBehaviour, {}))
        if (behaviour) behaviour->StateExit.RemoveListenersOf(this);
}

void TarvoAnimation::SetToIdle() { Trigger("Show"); }
void TarvoAnimation::Animate() { Trigger("Bonus"); }
// A callback that is still waiting is replaced by the new one. The overload without a parameter
// leaves it in place.
void TarvoAnimation::Animate(std::function<void()> argFinishedCallback) {
    _playAnimationFinishedCallback = std::move(argFinishedCallback);
    Trigger("Bonus");
}
void TarvoAnimation::Hide() { _animator->SetTrigger("Hide"); }

void TarvoAnimation::Trigger(const char* trigger) {
    Host().SetActive(true);
    _animator->SetTrigger(trigger);
}

void TarvoAnimation::OnStateExit(const Engine::StateInfo& state) {
    if (state.fullPathHash == HashOf("Base Layer.Hide")) {
        // Listeners run before the object is deactivated. One that shows the animation again right
        // here would see it disappear with the next line.
        AnimationFinished();
        Host().SetActive(false);
    }
    if (state.fullPathHash != HashOf("Base Layer.Bonus")) return;
    OnPlayAnimationFinished();
    // The callback is moved out of the member before the handler runs, so a new `Animate` from
    // inside the handler can store its own without losing it. Without a handler, the callback
    // stays stored and is not called.
    if (OnAnimationFinishedCallback && _playAnimationFinishedCallback)
        OnAnimationFinishedCallback(std::exchange(_playAnimationFinishedCallback, nullptr));
}

// ---- The animation that is played once ----

void TarvoStartAnimation::Initialize(SlotGame& slotGame) {
    FreeSpinStartAnimation::Initialize(slotGame);
    Host().SetActive(false);
}

void TarvoStartAnimation::Animate() {
    Host().SetActive(true);
    _animator->SetTrigger("PlayTrigger");
}

void TarvoStartAnimation::OnEnabled() {
    _simpleBehaviour = _animator->GetBehaviour<Engine::SimpleStateMachineBehavior>();
    if (_simpleBehaviour) _simpleBehaviour->StateExit.Add(this, &TarvoStartAnimation::OnStateExit);
}

void TarvoStartAnimation::OnDisabled() {
    if (_simpleBehaviour) _simpleBehaviour->StateExit.RemoveListenersOf(this);
}

void TarvoStartAnimation::OnStateExit(const Engine::StateInfo& state) {
    // Exits from other states are ignored, so the animation may pass through several before it
    // ends.
    if (state.fullPathHash != HashOf("Base Layer.Outro")) return;
    AnimationFinished();
    Host().SetActive(false);
}

}  // namespace Slots
