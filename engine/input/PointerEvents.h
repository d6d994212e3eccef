#pragma once

#include <cstdint>

#include "engine/object/Vector.h"

namespace Engine {

class SceneObject;

// What a control hears of a finger, the mouse or its wheel. Positions are pixels, as those of `Touch`.
struct PointerEvent {
    std::int64_t finger = 0;
    Vector position, pressPosition;
    Vector wheel;  // steps: up and right are positive

    Vector PositionIn(const SceneObject& object) const;  // in the object's own coordinates, around its pivot
};

// A component that hears of fingers overrides what it needs. An event goes to the touched object, or else to
// the nearest one above it that has such a component; all such components of that object are told.
//
// A finger on a control: enter, down, up, click, exit. A press is a click if it is released on the same
// control. A finger that stays in its place stays on the control, even if that shrinks or moves, until
// something comes in front. Once something around the control is dragged, the control hears "up", and no
// click follows.
class IPointerHandler {
public:
    virtual void OnPointerEnter(const PointerEvent&) {}
    virtual void OnPointerDown(const PointerEvent&) {}
    virtual void OnPointerUp(const PointerEvent&) {}
    virtual void OnPointerClick(const PointerEvent&) {}
    virtual void OnPointerExit(const PointerEvent&) {}  // while the finger is down, or after its release

    virtual bool LeadsOut() const { return false; }  // closes the window that it is on

protected:
    ~IPointerHandler() = default;
};

class IDragHandler {
public:
    // Pressed on the control or on something inside it.
    virtual void OnInitializePotentialDrag(const PointerEvent&) {}
    virtual void OnBeginDrag(const PointerEvent&) {}  // the finger has moved far enough
    virtual void OnDrag(const PointerEvent&) {}
    virtual void OnEndDrag(const PointerEvent&) {}
    // The part of a finger's way that the control follows. Only this part makes a press a drag, so a finger
    // may slip upwards on what scrolls sideways.
    virtual Vector Followed(Vector way) const { return way; }

protected:
    ~IDragHandler() = default;
};

class IScrollHandler {
public:
    virtual void OnScroll(const PointerEvent&) {}

protected:
    ~IScrollHandler() = default;
};

}  // namespace Engine
