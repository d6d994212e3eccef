/*
 * Replaces the measured room along one axis by the values set here.
 */
#include "engine/ui/LayoutElement.h"

#include "engine/object/Described.h"

namespace Engine {

DESCRIBED(LayoutElement, Component);

void LayoutElement::Override(Room& room, Axis axis) const {
    const bool isWidth = axis == kHorizontal;
    // A set 0 counts too and replaces the measured number; only an empty optional keeps it.
    room.min = (isWidth ? _minWidth : _minHeight).value_or(room.min);
    room.preferred = (isWidth ? _preferredWidth : _preferredHeight).value_or(room.preferred);
    room.flexible = (isWidth ? _flexibleWidth : _flexibleHeight).value_or(room.flexible);
}

}  // namespace Engine
