#pragma once

#include "engine/scene/Component.h"

namespace Slots {

// Calculates a value from the shape of the screen: `ValueMax` for narrow screens, `ValueMin` for wide ones,
// and a value in between for all others.
class AspectRatioAdjuster : public Engine::Component {
public:
    float Calculate() const;

private:
    float AspectRatioMax = 0, AspectRatioMin = 0;  // width divided by height
    float ValueMax = 0, ValueMin = 0;
    AUTHORED(AspectRatioAdjuster, AspectRatioMax, AspectRatioMin, ValueMax, ValueMin)
};

}  // namespace Slots
