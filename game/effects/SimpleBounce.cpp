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

// Each way runs by itself, so that it is finished whatever becomes of the whole.
Engine::RoutineHandle SimpleBounce::Scale(Vector from, Vector to, const Engine::Curve& curve) {
    return StartRoutine(CurvePhase(TotalDuration / 2, curve,
                                   [this, from, to](float part) { Host().SetScale(Lerp(from, to, part)); }));
}

}  // namespace Slots
