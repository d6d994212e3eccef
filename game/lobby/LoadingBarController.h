#pragma once

#include "engine/scene/Component.h"

namespace Slots {

// A progress bar whose fill slides in from the left.
class LoadingBarController : public Engine::Component {
public:
    void UpdateFill(float fill);  // `fill` is from 0 to 1
    void UpdateFill() { UpdateFill(previousFill); }
    void OrientationChangedFromRotation() { UpdateFill(); }  // the width of the bar has changed

private:
    Engine::Ref<Engine::SceneObject> FillContainer;
    float previousFill = 0;

    AUTHORED(LoadingBarController, FillContainer, OrientationChangedFromRotation)
};

}  // namespace Slots
