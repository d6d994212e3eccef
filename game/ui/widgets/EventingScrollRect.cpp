/*
 * Lets the base class handle each drag or wheel event, then reports how far the requested position
 * is from `_prevPosition`.
 */
#include "game/ui/widgets/EventingScrollRect.h"

#include "engine/object/Described.h"

namespace Slots {

using Engine::PointerEvent;
using Engine::ScrollRect;

DESCRIBED(EventingScrollRect, ScrollRect);

void EventingScrollRect::OnDrag(const PointerEvent& event) {
    ScrollRect::OnDrag(event);
    if (!IsDraggedBy(event)) return;
    // If the content started at 0, the pointer moved by 30 and `_prevPosition` is 20, listeners
    // get 10.
    const Engine::Vector dragged = event.PositionIn(ViewRect()) - _pointerStartLocalCursor;
    _clampedPositionDeltaChanged(_contentStartPosition + dragged - _prevPosition);
}

void EventingScrollRect::OnScroll(const PointerEvent& event) {
    ScrollRect::OnScroll(event);
    if (Content()) _clampedPositionDeltaChanged(ContentPosition() + WheelWay(event) - _prevPosition);
}

}  // namespace Slots
