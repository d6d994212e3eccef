#pragma once

#include "engine/animation/Curve.h"
#include "engine/scene/Component.h"

namespace Slots {

// Rocks an icon, so that the player looks at it.
class RotateIcon : public Engine::Component {
public:
    void StartAnimating() { StartAnimatingWithDuration(Duration); }
    void StartAnimatingWithDuration(float duration);

private:
    Engine::Routine Rock(float duration);

    Engine::Ref<Engine::SceneObject> Icon;
    int Intervals = 0;         // each leads to one side, to the other, and back to rest
    float RotationAmount = 0;  // degrees to each side
    Engine::Curve Curve;
    float Duration = 0;  // seconds for all of them
    AUTHORED(RotateIcon, Icon, Intervals, RotationAmount, Curve, Duration, StartAnimating,
             StartAnimatingWithDuration)
};

}  // namespace Slots
