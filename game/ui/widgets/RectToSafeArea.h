#pragma once

#include "engine/ui/Canvas.h"

namespace Slots {

// Stretches a rectangle over the part of the screen that no notch or round corner covers. It does so whenever
// it is enabled; the rectangle lies in an object that fills the screen.
class RectToSafeArea : public Engine::Component {
public:
    void ApplySafeArea();
    void ResetAnchors();  // over the whole of its parent

    void OnEnabled() override { ApplySafeArea(); }

private:
    Engine::OptionalRef<Engine::SceneObject> _safeAreaRectTransform;
    Engine::OptionalRef<Engine::Canvas> _canvas;
    AUTHORED(RectToSafeArea, _safeAreaRectTransform, _canvas, ApplySafeArea, ResetAnchors)
};

}  // namespace Slots
