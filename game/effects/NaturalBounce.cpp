/*
 * Chains three CurvePhase steps that scale the object to Scale1, to Scale2 and to its final size.
 * A bounce that is stopped halfway leaves a scale in between, so `StartBounce` resets it before
 * the new routine reads the size to return to.
 */
#include "game/effects/NaturalBounce.h"

#include "engine/object/Described.h"
#include "game/effects/CurvePhase.h"

namespace Slots {

using Engine::Component, Engine::Vector;
DESCRIBED(NaturalBounce, Component);

void NaturalBounce::StartBounce() {
    if (_previousAnimation) {
        _previousAnimation.Stop();
        Host().SetScale({1, 1});
    }
    _previousAnimation = StartRoutine(StartBounceCoroutine());
}

Engine::Routine NaturalBounce::StartBounceCoroutine() {
    // Has to be read before the first step changes the scale.
    const Vector final = ScaleToZero ? Vector() : Host().place.scale;
    co_await AnimateBounce(Scale1, ScaleDuration1, Scale1Curve);
    co_await AnimateBounce(Scale2, ScaleDuration2, scale2Curve);
    co_await AnimateBounce(final, NormalizeDuration, NormalizeCurve);
}

Engine::Routine NaturalBounce::AnimateBounce(Vector scale, float duration, Engine::Curve curve) {
    // Each step begins at the scale that the previous one reached, so there is no jump.
    const Vector start = Host().place.scale;
    co_await CurvePhase(duration, std::move(curve),
                        [&](float part) { Host().SetScale(Lerp(start, scale, part)); });
}

}  // namespace Slots
