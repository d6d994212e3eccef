#pragma once

#include "engine/ui/Button.h"

namespace Slots {

class LongPressButton;

class ILongPressButton {
public:
    virtual void LongButtonPressTriggered(LongPressButton& longPressButton) = 0;

protected:
    ~ILongPressButton() = default;
};

// A button that also reports when it has been held for a while. The click is still reported after that.
class LongPressButton : public Engine::Button {
public:
    void SetLongButtonPressInterface(ILongPressButton* longPressButtonInterface, float durationThreshold);
    bool LongPressDisabled() const { return _longPressDisabled; }
    void SetLongPressDisabled(bool disabled) { _longPressDisabled = disabled; }

    void OnPointerDown(const Engine::PointerEvent& event) override;
    void OnPointerUp(const Engine::PointerEvent& event) override;
    void OnPointerExit(const Engine::PointerEvent& event) override;
    void OnPointerClick(const Engine::PointerEvent& event) override;

private:
    Engine::Routine Hold();

    float _durationThreshold = 0;  // seconds
    AUTHORED(LongPressButton, _durationThreshold)

    Engine::Ref<ILongPressButton> _longPressButtonInterface;
    Engine::RoutineHandle _hold;
    bool _longPressDisabled = false;
};

}  // namespace Slots
