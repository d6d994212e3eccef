/*
 * Stores a scrollbar's value and handle size and rearranges the handle at once; only a changed
 * value reaches the listeners.
 */
#include "engine/ui/Scrollbar.h"

#include "engine/object/Described.h"

namespace Engine {

DESCRIBED(Scrollbar, SlideControl);

void Scrollbar::Set(float value, bool tellListeners) {
    if (std::exchange(_value, value) == value) return;
    Arrange();
    if (tellListeners) _onValueChanged(value);
}

void Scrollbar::SetSize(float size) {
    _size = std::clamp(size, 0.f, 1.f);
    Arrange();
}

}  // namespace Engine
