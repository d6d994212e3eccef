#pragma once

#include "engine/ui/Canvas.h"

namespace Slots {

// Fits a rectangle into the part of the screen that no notch or round corner covers, whenever it is enabled.
// The rectangle has to be in an object that fills the screen.
class RectToSafeArea : public Engine::Component {
public:
    void ApplySafeArea();
    void ResetAnchors();  // lets the rectangle fill its parent

    void OnEnabled() override { ApplySafeArea(); }

private:
    Engine::OptionalRef<Engine::SceneObject> _safeAreaRectTransform;
    Engine::OptionalRef<Engine::Canvas> _canvas;
    AUTHORED(RectToSafeArea, _safeAreaRectTransform, _canvas, ApplySafeArea, ResetAnchors)
};

}  // namespace Slots
