/*
 * Derives one side of its object from a fixed proportion, either from the object's own other side
 * or from the parent's size, one axis per call.
 */
#include "engine/ui/AspectRatioFitter.h"

#include "engine/object/Described.h"
#include "engine/scene/World.h"

namespace Engine {

DESCRIBED(AspectRatioFitter, LayoutController);

void AspectRatioFitter::Arrange(Axis axis) {
    // The ratio is a divisor below, so zero must not get through.
    if (_aspectRatio <= 0) return;
    const Vector own = SizeOf(Host());
    if (_aspectMode == AspectMode::WidthControlsHeight || _aspectMode == AspectMode::HeightControlsWidth) {
        const bool isDriven = (axis == kVertical) == (_aspectMode == AspectMode::WidthControlsHeight);
        if (isDriven)
            ResizeInParent(Host(), axis, axis == kVertical ? own.x / _aspectRatio : own.y * _aspectRatio);
        return;
    }
    const Vector parent = Host().Parent() ? SizeOf(*Host().Parent()) : TheWorld().Size();
    const bool fits = _aspectMode == AspectMode::FitInParent;
    const bool isParentWider = parent.x > parent.y * _aspectRatio;
    // A parent of 400 by 200 counts as wider for a ratio of 1: fitting gives 200 by 200,
    // enveloping 400 by 400.
    const Vector size = isParentWider == fits ? Vector{parent.y * _aspectRatio, parent.y}
                                              : Vector{parent.x, parent.x / _aspectRatio};
    ResizeInParent(Host(), axis, size.*axis);
}

}  // namespace Engine
