#pragma once

#include "engine/scene/Component.h"

namespace Slots {

// Makes a bar higher where the screen is: the closer it is to a tablet's shape, the more.
class TabletBarController : public Engine::Component {
public:
    void OnStarted() override;

private:
    float aspectRatioMax = 1.5f, aspectRatioMin = 4 / 3.f;  // from where it grows, and to where
    float heightPercentTarget = 1;                          // times its height in the end

    AUTHORED(TabletBarController, heightPercentTarget, aspectRatioMax, aspectRatioMin)
};

}  // namespace Slots
