#pragma once

#include <functional>

#include "engine/animation/Curve.h"
#include "engine/object/Vector.h"
#include "engine/scene/Component.h"

namespace Slots {

// Moves its object to a fixed place on the screen.
class MoveTransformTo : public Engine::Component {
public:
    void BeginMoveTo(std::function<void()> finishedCallback);

private:
    Engine::Routine Move(std::function<void()> finishedCallback);

    Engine::Vector3 _target;  // in world coordinates
    Engine::Curve _animationCurve;
    float _duration = 0;  // seconds
    AUTHORED(MoveTransformTo, _target, _animationCurve, _duration)
};

}  // namespace Slots
