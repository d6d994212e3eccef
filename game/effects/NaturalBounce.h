#pragma once

#include "engine/animation/Curve.h"
#include "engine/scene/Component.h"

namespace Slots {

// Scales its object to two sizes one after the other, and then back to its own size or to zero.
class NaturalBounce : public Engine::Component {
public:
    void StartBounce();  // ends a running bounce first, and resets the size
    float TotalDuration() const { return ScaleDuration1 + ScaleDuration2 + NormalizeDuration; }

    Engine::Routine StartBounceCoroutine();  // for callers that wait for the end

private:
    Engine::Routine AnimateBounce(Engine::Vector scale, float duration, Engine::Curve curve);

    Engine::Vector Scale1;
    float ScaleDuration1 = 0;
    Engine::Curve Scale1Curve;
    Engine::Vector Scale2;
    float ScaleDuration2 = 0;
    Engine::Curve scale2Curve;
    float NormalizeDuration = 0;
    Engine::Curve NormalizeCurve;
    bool ScaleToZero = false;
    AUTHORED(NaturalBounce, Scale1, ScaleDuration1, Scale1Curve, Scale2, ScaleDuration2, scale2Curve,
             NormalizeDuration, NormalizeCurve, ScaleToZero, StartBounce)

    Engine::RoutineHandle _previousAnimation;
};

}  // namespace Slots
