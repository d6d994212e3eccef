#pragma once

#include "engine/animation/Curve.h"
#include "engine/scene/Component.h"

namespace Slots {

// Lets its object swell and come back to its own size.
class SimpleBounce : public Engine::Component {
public:
    void StartBounce();  // from its own size, whatever it has now
    void Stop();         // the swelling or the way back, whichever runs, is still finished
    bool Animating() const { return _previousAnimation.IsRunning(); }

    Engine::Routine StartBounceCoroutine();  // for who wants to wait for it

private:
    Engine::RoutineHandle Scale(Engine::Vector from, Engine::Vector to, const Engine::Curve& curve);

    Engine::Vector TargetScale;
    float TotalDuration = 0;  // seconds, half of them for each way
    Engine::Curve RiseCurve, FallCurve;
    AUTHORED(SimpleBounce, TargetScale, TotalDuration, RiseCurve, FallCurve, StartBounce, Stop)

    Engine::RoutineHandle _previousAnimation;
};

}  // namespace Slots
