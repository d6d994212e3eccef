#pragma once

#include "engine/animation/Curve.h"
#include "engine/scene/Component.h"

namespace Slots {

// Lets a counter's icon swell with everything that lands there, and shrink back by itself.
class GrowIcon : public Engine::Component {
public:
    void Grow(float value);  // 1 is about as much as it can
    void StopAnimating();

    void OnFrame() override;

private:
    void Apply();

    Engine::Ref<Engine::SceneObject> Icon;
    float MinScale = 1, MaxScale = 1;
    float GrowthMultiplier = 1;
    float TimeUntilNormal = 0;  // seconds, from its full size
    Engine::Curve Curve = Engine::Curve::Linear();
    AUTHORED(GrowIcon, Icon, MinScale, MaxScale, GrowthMultiplier, TimeUntilNormal, Curve, Grow,
             StopAnimating)

    float currentValue = 0;  // from 0 to 1
};

}  // namespace Slots
