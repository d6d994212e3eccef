#pragma once

#include "engine/ui/SlideControl.h"

namespace Engine {

// Shows which part of something long is seen, and moves it. Its handle is as long as that part.
class Scrollbar : public SlideControl, public IScrollHandler {
public:
    float Value() const { return _value; }  // from 0 to 1
    void Set(float value, bool tellListeners = true);
    Event<float>& OnValueChanged() { return _onValueChanged; }
    Event<const PointerEvent&>& OnWheel() { return _onWheel; }  // for what it moves

    float Size() const { return _size; }  // the share of the whole that can be seen
    void SetSize(float size);

    void OnScroll(const PointerEvent& event) override { _onWheel(event); }

protected:
    float Share() const override { return _value; }
    void SlideTo(float share) override { Set(share); }
    float HandleShare() const override { return _size; }

private:
    Event<float> _onValueChanged;
    Event<const PointerEvent&> _onWheel;
    float _value = 0, _size = 0.2f;
    AUTHORED(Scrollbar, _onValueChanged, _value, _size)
};

}  // namespace Engine
