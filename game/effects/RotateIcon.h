#pragma once

#include "engine/animation/Curve.h"
#include "engine/scene/Component.h"

namespace Slots {

// Rocks an icon to draw the player's attention to it.
class RotateIcon : public Engine::Component {
public:
    void StartAnimating() { StartAnimatingWithDuration(Duration); }
    void StartAnimatingWithDuration(float duration);

private:
    Engine::Routine Rock(float duration);

    Engine::Ref<Engine::SceneObject> Icon;
    int Intervals = 0;         // how often the icon swings to one side, to the other, and back
    float RotationAmount = 0;  // in degrees, to each side
    Engine::Curve Curve;
    float Duration = 0;  // in seconds, for all intervals
    AUTHORED(RotateIcon, Icon, Intervals, RotationAmount, Curve, Duration, StartAnimating,
             StartAnimatingWithDuration)
};

}  // namespace Slots
