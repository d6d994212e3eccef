/*
 * Turns pointer events into click, hold and long-press events. Pointer down starts the routine
 * `Press`, which counts the time frame by frame and raises the timed events. Leaving or lifting
 * stops it, unless the surrounding list is being dragged. The flags of the press outlast the
 * routine, because the click handler reads them.
 */
#include "game/ui/widgets/AdvancedButton.h"

#include "engine/object/Clock.h"
#include "engine/object/Described.h"
#include "game/ui/widgets/EventingScrollRect.h"

namespace Slots {

using Engine::PointerEvent;
using Engine::Selectable;

DESCRIBED(AdvancedButton, Selectable);

void AdvancedButton::OnCreated() {
    const Engine::SceneObject* parent = Host().Parent();
    ScrollRectContainer = parent ? parent->GetInParents<EventingScrollRect>() : nullptr;
}

void AdvancedButton::OnPointerDown(const PointerEvent& event) {
    _press.Stop();
    _holdButtonTriggered = _longButtonTriggered = _draggedByScroll = false;
    Selectable::OnPointerDown(event);
    if (!Answers()) return;
    _onButtonDown();
    _press = StartRoutine(Press());
}

Engine::Routine AdvancedButton::Press() {
    float selectionTime = 0, holdTime = 0;
    while (true) {
        // The drag is over, so the press that outlasted pointer up ends here.
        if (_draggedByScroll && !(ScrollRectContainer && ScrollRectContainer->IsBeingDragged())) {
            CancelHold();
            co_return;
        }
        selectionTime += Engine::Time().delta;
        holdTime += Engine::Time().delta;

        // Both times start with the press. With a wait of 0.5 and a frequency of 0.2, events come
        // at about 0.5, 0.7 and 0.9 seconds. With a frequency of 0, they come in each frame after
        // the wait.
        const bool isHoldDue = _holdEventFireOnce ? !_holdButtonTriggered : holdTime >= _holdEventFrequency;
        if (_holdEventEnabled && isHoldDue && selectionTime >= _holdWaitTime && Answers()) {
            _holdButtonTriggered = true;
            holdTime = 0;
            _onHoldButtonEvent();
        }
        // Comes after the hold check, so both events can be raised in one frame, hold first.
        if (_longButtonEventEnabled && selectionTime >= _longButtonWaitTime && Answers()) {
            _longButtonTriggered = true;
            _onLongButtonPressedEvent();
            co_return;
        }
        co_await Engine::NextFrame();
    }
}

void AdvancedButton::OnPointerExit(const PointerEvent& event) {
    Selectable::OnPointerExit(event);
    EndPress();
}

void AdvancedButton::OnPointerUp(const PointerEvent& event) {
    // While the player drags the list around the button, the finger is still down, so the press goes on until
    // it is lifted.
    if (ScrollRectContainer && ScrollRectContainer->IsBeingDragged())
        _draggedByScroll = true;
    else
        EndPress();
    Selectable::OnPointerUp(event);
    if (Answers()) _onButtonUp();
}

void AdvancedButton::EndPress() {
    // After a long press the routine has already finished, so lifting the finger reports no
    // cancelled hold.
    if (!_press.IsRunning()) return;
    _press.Stop();
    CancelHold();
}

void AdvancedButton::CancelHold() {
    if (_holdCancelledBeforeLongPressEventEnabled && _holdButtonTriggered && !_longButtonTriggered)
        _onHoldCancelledBeforeLongPress();
}

void AdvancedButton::OnPointerClick(const PointerEvent&) {
    if (Answers() && _clickEventEnabled && !_holdButtonTriggered && !_longButtonTriggered) _onClick();
}

}  // namespace Slots
