#pragma once

#include "engine/animation/Curve.h"
#include "engine/scene/Component.h"

namespace Slots {

// Lets the icon of a counter grow with everything that arrives there, and then shrink back by itself.
class GrowIcon : public Engine::Component {
public:
    void Grow(float value);  // 1 grows the icon to about its full size
    void StopAnimating();

    void OnFrame() override;

private:
    void Apply();

    Engine::Ref<Engine::SceneObject> Icon;
    float MinScale = 1, MaxScale = 1;
    float GrowthMultiplier = 1;
    float TimeUntilNormal = 0;  // seconds to shrink from the full size
    Engine::Curve Curve = Engine::Curve::Linear();
    AUTHORED(GrowIcon, Icon, MinScale, MaxScale, GrowthMultiplier, TimeUntilNormal, Curve, Grow,
             StopAnimating)

    float currentValue = 0;  // from 0 (normal) to 1 (full size)
};

}  // namespace Slots
