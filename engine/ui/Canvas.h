#pragma once

#include "engine/render/Painter.h"
#include "engine/render/Sorting.h"

namespace Engine {

// A surface of the interface: its own place in the order of drawing, on the screen itself or where cameras
// see it.
class Canvas : public SortingGroup {
public:
    void OnDraw(Painter& painter) override;

private:
    bool _onScreen = false;  // drawn on the screen itself, above all that cameras show
    AUTHORED(Canvas, _onScreen)
};

}  // namespace Engine
