#pragma once

#include "engine/render/Painter.h"
#include "engine/scene/Component.h"

namespace Engine {

// The objects below it can be seen and touched only inside its rectangle.
class Mask : public Component {
public:
    void OnDraw(Painter& painter) override { painter.Mask(painter.Min(), painter.Max()); }
    bool ShapesDrawing() const override { return true; }
};

}  // namespace Engine
