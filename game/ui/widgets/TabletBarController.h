#pragma once

#include "engine/scene/Component.h"

namespace Slots {

// Makes a bar higher on screens that have the shape of a tablet.
class TabletBarController : public Engine::Component {
public:
    void OnStarted() override;

private:
    // The height starts to grow at the first ratio, and stops at the second.
    float aspectRatioMax = 1.5f, aspectRatioMin = 4 / 3.f;
    float heightPercentTarget = 1;  // factor of the height at the end

    AUTHORED(TabletBarController, heightPercentTarget, aspectRatioMax, aspectRatioMin)
};

}  // namespace Slots
