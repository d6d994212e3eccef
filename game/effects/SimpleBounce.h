#pragma once

#include "engine/animation/Curve.h"
#include "engine/scene/Component.h"

namespace Slots {

// Lets its object grow and return to its normal size.
class SimpleBounce : public Engine::Component {
public:
    void StartBounce();  // begins at the normal size, whatever the current size is
    void Stop();         // the current half of the bounce is still completed
    bool Animating() const { return _previousAnimation.IsRunning(); }

    Engine::Routine StartBounceCoroutine();  // for callers that wait for the end

private:
    Engine::RoutineHandle Scale(Engine::Vector from, Engine::Vector to, const Engine::Curve& curve);

    Engine::Vector TargetScale;
    float TotalDuration = 0;  // in seconds; each half of the bounce takes half of it
    Engine::Curve RiseCurve, FallCurve;
    AUTHORED(SimpleBounce, TargetScale, TotalDuration, RiseCurve, FallCurve, StartBounce, Stop)

    Engine::RoutineHandle _previousAnimation;
};

}  // namespace Slots
