/*
 * Keeps a slider's number within its limits, converts it to a share for the handle and stretches
 * the fill up to it.
 */
#include "engine/ui/Slider.h"

#include "engine/object/Described.h"

namespace Engine {

DESCRIBED(Slider, SlideControl);

void Slider::Set(float value, bool tellListeners) {
    // Crossed limits give the minimum here, whereas std::clamp would be undefined.
    value = std::max(_minValue, std::min(value, _maxValue));
    if (_wholeNumbers) value = std::round(value);
    if (std::exchange(_value, value) == value) return;
    Arrange();
    if (tellListeners) _onValueChanged(value);
}

void Slider::SetRange(float min, float max) {
    _minValue = min;
    _maxValue = max;
    Set(_value);
}

float Slider::Share() const {
    // An empty range gives 0 instead of dividing by zero.
    return _maxValue > _minValue ? (_value - _minValue) / (_maxValue - _minValue) : 0;
}

void Slider::Arrange() {
    SlideControl::Arrange();
    if (_fill) Cover(*_fill, 0, std::clamp(Share(), 0.f, 1.f));
}

}  // namespace Engine
