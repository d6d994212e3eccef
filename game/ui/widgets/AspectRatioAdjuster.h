#pragma once

#include "engine/scene/Component.h"

namespace Slots {

// A value that depends on the shape of the screen: `ValueMax` on narrow ones, `ValueMin` on wide ones, and
// something in between on all others.
class AspectRatioAdjuster : public Engine::Component {
public:
    float Calculate() const;

private:
    float AspectRatioMax = 0, AspectRatioMin = 0;  // width by height
    float ValueMax = 0, ValueMin = 0;
    AUTHORED(AspectRatioAdjuster, AspectRatioMax, AspectRatioMin, ValueMax, ValueMin)
};

}  // namespace Slots
