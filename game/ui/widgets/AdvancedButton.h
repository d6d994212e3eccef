#pragma once

#include "engine/object/Event.h"
#include "engine/object/Routine.h"
#include "engine/ui/Selectable.h"

namespace Slots {

class EventingScrollRect;

// A button that also reports how long it is held. The spin button uses it to start auto-spin with a long
// press, and the bet buttons keep stepping while they are held. A press that was held or long doesn't count
// as a click.
class AdvancedButton : public Engine::Selectable {
public:
    Engine::Event<>& OnButtonDown() { return _onButtonDown; }
    Engine::Event<>& OnButtonUp() { return _onButtonUp; }
    Engine::Event<>& OnClick() { return _onClick; }
    // Raised once, or repeatedly while the button is held.
    Engine::Event<>& OnHoldButtonEvent() { return _onHoldButtonEvent; }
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
    // Seconds before the first event, and between two of them.
    float _holdWaitTime = 0, _holdEventFrequency = 0;
    bool _longButtonEventEnabled = false;
    float _longButtonWaitTime = 0;  // seconds
    bool _holdCancelledBeforeLongPressEventEnabled = false;
    Engine::Event<> _onButtonDown, _onButtonUp, _onHoldButtonEvent, _onLongButtonPressedEvent,
        _onHoldCancelledBeforeLongPress;
    AUTHORED(AdvancedButton, _onClick, _clickEventEnabled, _holdEventEnabled, _holdEventFireOnce,
             _holdWaitTime, _holdEventFrequency, _longButtonEventEnabled, _longButtonWaitTime,
             _holdCancelledBeforeLongPressEventEnabled, _onButtonDown, _onButtonUp, _onHoldButtonEvent,
             _onLongButtonPressedEvent, _onHoldCancelledBeforeLongPress)

    // These describe the current press, or the last one.
    bool _holdButtonTriggered = false, _longButtonTriggered = false;
    bool _draggedByScroll = false;  // the finger drags the list now, and the press lasts until it is lifted
    Engine::RoutineHandle _press;

    Engine::Ref<EventingScrollRect> ScrollRectContainer;
};

}  // namespace Slots
