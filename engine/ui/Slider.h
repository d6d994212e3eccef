#pragma once

#include "engine/ui/SlideControl.h"

namespace Engine {

// Chooses a number between two others, with a filled part up to its handle.
class Slider : public SlideControl {
public:
    float Value() const { return _value; }
    void SetValue(float value) { Set(value); }
    void Set(float value, bool tellListeners = true);
    Event<float>& OnValueChanged() { return _onValueChanged; }

    void SetRange(float min, float max);  // moves the value into the range

protected:
    float Share() const override;
    void SlideTo(float share) override { Set(std::lerp(_minValue, _maxValue, share)); }
    void Arrange() override;

private:
    Event<float> _onValueChanged;
    float _value = 0, _minValue = 0, _maxValue = 1;
    bool _wholeNumbers = false;
    OptionalRef<SceneObject> _fill;
    AUTHORED(Slider, _onValueChanged, _value, _minValue, _maxValue, _wholeNumbers, _fill, SetValue)
};

}  // namespace Engine
