#pragma once

#include "engine/object/Event.h"
#include "engine/object/Routine.h"
#include "engine/ui/Selectable.h"

namespace Slots {

class EventingScrollRect;

// A button that also tells how long it is held: the spin button spins at a click and starts auto-spin at a
// long press, the bet buttons go on stepping while they are held. A press that was more than a click is none.
class AdvancedButton : public Engine::Selectable {
public:
    Engine::Event<>& OnButtonDown() { return _onButtonDown; }
    Engine::Event<>& OnButtonUp() { return _onButtonUp; }
    Engine::Event<>& OnClick() { return _onClick; }
    Engine::Event<>& OnHoldButtonEvent() { return _onHoldButtonEvent; }  // once, or again and again
    Engine::Event<>& OnLongButtonPressedEvent() { return _onLongButtonPressedEvent; }  // ends the press
    Engine::Event<>& OnHoldCancelledBeforeLongPressedEvent() { return _onHoldCancelledBeforeLongPress; }

    void OnCreated() override;
    void OnPointerDown(const Engine::PointerEvent& event) override;
    void OnPointerExit(const Engine::PointerEvent& event) override;
    void OnPointerUp(const Engine::PointerEvent& event) override;
    void OnPointerClick(const Engine::PointerEvent& event) override;

private:
    Engine::Routine Press();
    void EndPress();
    void CancelHold();
    bool Answers() const { return IsActiveAndEnabled() && IsInteractable(); }

    Engine::Event<> _onClick;
    bool _clickEventEnabled = true;
    bool _holdEventEnabled = false, _holdEventFireOnce = false;
    float _holdWaitTime = 0, _holdEventFrequency = 0;  // seconds before the first one, and between two
    bool _longButtonEventEnabled = false;
    float _longButtonWaitTime = 0;  // seconds
    bool _holdCancelledBeforeLongPressEventEnabled = false;
    Engine::Event<> _onButtonDown, _onButtonUp, _onHoldButtonEvent, _onLongButtonPressedEvent,
        _onHoldCancelledBeforeLongPress;
    AUTHORED(AdvancedButton, _onClick, _clickEventEnabled, _holdEventEnabled, _holdEventFireOnce,
             _holdWaitTime, _holdEventFrequency, _longButtonEventEnabled, _longButtonWaitTime,
             _holdCancelledBeforeLongPressEventEnabled, _onButtonDown, _onButtonUp, _onHoldButtonEvent,
             _onLongButtonPressedEvent, _onHoldCancelledBeforeLongPress)

    // Of the press that is going on, or was the last one.
    bool _holdButtonTriggered = false, _longButtonTriggered = false;
    bool _draggedByScroll = false;  // the finger scrolls now, and the press lasts as long
    Engine::RoutineHandle _press;

    Engine::Ref<EventingScrollRect> ScrollRectContainer;
};

}  // namespace Slots
