#pragma once

#include "engine/scene/Component.h"

namespace Slots {

// A bar whose filling slides in from the left.
class LoadingBarController : public Engine::Component {
public:
    void UpdateFill(float fill);  // from 0 to 1
    void UpdateFill() { UpdateFill(previousFill); }
    void OrientationChangedFromRotation() { UpdateFill(); }  // the bar has another width now

private:
    Engine::Ref<Engine::SceneObject> FillContainer;
    float previousFill = 0;

    AUTHORED(LoadingBarController, FillContainer, OrientationChangedFromRotation)
};

}  // namespace Slots
