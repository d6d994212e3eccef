#include "game/effects/SimpleBounce.h"

#include "engine/object/Described.h"
#include "game/effects/CurvePhase.h"

namespace Slots {

using Engine::Component, Engine::Vector;
DESCRIBED(SimpleBounce, Component);

void SimpleBounce::StartBounce() {
    Stop();
    _previousAnimation = StartRoutine(StartBounceCoroutine());
}

void SimpleBounce::Stop() { _previousAnimation.Stop(); }

Engine::Routine SimpleBounce::StartBounceCoroutine() {
    const Vector normal{1, 1};
    co_await Scale(normal, TargetScale, RiseCurve);
    co_await Scale(TargetScale, normal, FallCurve);
}

// Each half of the bounce is a routine of its own, so that it is completed even if the bounce is stopped.
Engine::RoutineHandle SimpleBounce::Scale(Vector from, Vector to, const Engine::Curve& curve) {
    return StartRoutine(CurvePhase(TotalDuration / 2, curve,
                                   [this, from, to](float part) { Host().SetScale(Lerp(from, to, part)); }));
}

}  // namespace Slots
