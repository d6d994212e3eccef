/*
 * Moves its object in a straight line from its current place to the target, and then calls back.
 */
#include "game/effects/MoveTransformTo.h"

#include "engine/object/Described.h"
#include "game/effects/CurvePhase.h"

namespace Slots {

using Engine::Component;
DESCRIBED(MoveTransformTo, Component);

void MoveTransformTo::BeginMoveTo(std::function<void()> finishedCallback) {
    StartRoutine(Move(std::move(finishedCallback)));
}

Engine::Routine MoveTransformTo::Move(std::function<void()> finishedCallback) {
    const Engine::Vector start = Host().WorldPosition();
    // The lambda may refer to `start`, because this routine keeps its locals while it waits for
    // the step.
    co_await CurvePhase(_duration, _animationCurve,
                        [&](float part) { Host().SetWorldPosition(Lerp(start, _target, part)); });
    // The callback is optional, and calling an empty `std::function` would throw.
    if (finishedCallback) finishedCallback();
}

}  // namespace Slots
