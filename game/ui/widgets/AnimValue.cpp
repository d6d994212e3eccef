/*
 * Moves a float or a colour from `start` to `goal` in game time. `StartLerp` sets the start,
 * repeated calls of `Update` move the value, and `StopLerp` ends the transition. A target with an
 * animator plays a state at both ends.
 */
#include "game/ui/widgets/AnimValue.h"

#include <algorithm>

#include "engine/animation/Animator.h"
#include "engine/object/Clock.h"
#include "engine/render/Color.h"

namespace Slots {
namespace {

void PlayOn(Engine::SceneObject* target, const char* state) {
    Engine::Animator* animator = target ? target->Get<Engine::Animator>() : nullptr;
    if (animator) animator->Play(state);
}

float Between(float from, float to, float t) { return std::lerp(from, to, t); }
Engine::Color Between(Engine::Color from, Engine::Color to, float t) { return Engine::Lerp(from, to, t); }

}  // namespace

template <class T>
void AnimValue<T>::StartLerp() {
    inTransition = true;
    value = start;
    startTime = Engine::Time().game;
    PlayOn(target, "OnStart");
}

template <class T>
void AnimValue<T>::Update() {
    if (!inTransition) return;
    timeSinceStarted = float(Engine::Time().game - startTime);
    // A duration of 0 completes on the first update instead of dividing by zero.
    percentageComplete = duration > 0 ? timeSinceStarted / duration : 1;
    // Equal ends finish at once, whatever the duration. Passing `goal` makes the last value exact.
    if (start == goal || percentageComplete >= 1) return StopLerp(goal);
    // From 10 to 20 in 2 seconds, the value after 0.5 seconds is 12.5.
    value = Between(start, goal, std::max(percentageComplete, 0.f));
}

template <class T>
void AnimValue<T>::StopLerp(T endValue) {
    inTransition = false;
    value = endValue;
    PlayOn(target, "OnComplete");
}

template class AnimValue<float>;
template class AnimValue<Engine::Color>;

}  // namespace Slots
