/*
 * Resizes its object to the least or preferred room that its content measures, axis by axis; an
 * unconstrained axis stays untouched.
 */
#include "engine/ui/ContentSizeFitter.h"

#include "engine/object/Described.h"

namespace Engine {

DESCRIBED(ContentSizeFitter, LayoutController);

void ContentSizeFitter::Arrange(Axis axis) {
    const FitMode fit = axis == kHorizontal ? _horizontalFit : _verticalFit;
    if (fit == FitMode::Unconstrained) return;
    const Room room = Measure(Host(), axis);
    ResizeInParent(Host(), axis, fit == FitMode::MinSize ? room.min : room.preferred);
}

}  // namespace Engine
