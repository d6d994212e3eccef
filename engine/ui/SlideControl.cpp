/*
 * Converts a finger's position into a share of the line and a share back into the handle's
 * anchors. OnPointerDown notes the grip and passes on to OnDrag, which hands the share to the
 * subclass through SlideTo. Arrange then places the handle from Share, also in each late frame.
 */
#include "engine/ui/SlideControl.h"

#include "engine/object/Described.h"
#include "engine/ui/Rectangle.h"

namespace Engine {

DESCRIBED(SlideControl, Selectable);

// ---- The finger ----

static bool Contains(const SceneObject& object, const PointerEvent& event) {
    const Vector size = SizeOf(object), at = event.PositionIn(object) + size * object.place.pivot;
    return at.x >= 0 && at.y >= 0 && at.x <= size.x && at.y <= size.y;
}

// A finger on the handle takes hold of it without moving it. A finger beside it brings the handle there.
void SlideControl::OnPointerDown(const PointerEvent& event) {
    // Must come first, as OnDrag does nothing until the control is pressed.
    Selectable::OnPointerDown(event);
    _grip = _handle && Contains(*_handle, event) ? ShareAt(event) - Share() : 0;
    OnDrag(event);
}

void SlideControl::OnDrag(const PointerEvent& event) {
    if (IsPressed() && IsInteractable()) SlideTo(std::clamp(ShareAt(event) - _grip, 0.f, 1.f));
}

float SlideControl::ShareAt(const PointerEvent& event) const {
    const SceneObject& line = _handle && _handle->Parent() ? *_handle->Parent() : Host();
    const Vector size = SizeOf(line), at = event.PositionIn(line) + size * line.place.pivot;
    // The handle's middle travels only this far: on a line of 200 with a handle share of 0.2, way
    // is 160, and a finger at 100 gives (100 - 20) / 160 = 0.5.
    const float length = IsVertical() ? size.y : size.x, way = length * (1 - HandleShare());
    // A handle as long as the line can't move; this also avoids dividing by zero.
    if (way <= 0) return Share();
    const float along = ((IsVertical() ? at.y : at.x) - (length - way) / 2) / way;
    const bool isBackwards =
        _direction == SlideDirection::RightToLeft || _direction == SlideDirection::TopToBottom;
    return isBackwards ? 1 - along : along;
}

// ---- The look ----

void SlideControl::OnEnabled() {
    Selectable::OnEnabled();
    Arrange();
}

void SlideControl::OnLateFrame() {
    Selectable::OnLateFrame();
    Arrange();
}

void SlideControl::Arrange() {
    // Share 0.5 with a handle of 0.2 covers 0.4 to 0.6.
    const float from = std::clamp(Share(), 0.f, 1.f) * (1 - HandleShare());
    if (_handle) Cover(*_handle, from, from + HandleShare());
}

void SlideControl::Cover(SceneObject& object, float from, float to) const {
    // Mirrors the part: 0 to 0.3 becomes 0.7 to 1.
    if (_direction == SlideDirection::RightToLeft || _direction == SlideDirection::TopToBottom)
        std::tie(from, to) = std::pair(1 - to, 1 - from);
    Placement& place = object.place;
    (IsVertical() ? place.anchorMin.y : place.anchorMin.x) = from;
    (IsVertical() ? place.anchorMax.y : place.anchorMax.x) = to;
}

}  // namespace Engine
