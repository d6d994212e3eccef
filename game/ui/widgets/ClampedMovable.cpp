/*
 * Keeps an element within limits that are measured from the edges of its host. All movement goes
 * through `Move`, which handles one axis at a time. A movement of zero is useful too: it only
 * brings the element back inside its limits.
 */
#include "game/ui/widgets/ClampedMovable.h"

#include <algorithm>

#include "engine/object/Described.h"
#include "engine/object/Log.h"
#include "game/core/text/Format.h"

namespace Slots {

using Engine::Component;
using Engine::kHorizontal;
using Engine::kVertical;

DESCRIBED(ClampedMovable, Component);

void ClampedMovable::ApplyMovement(Engine::Vector movement) {
    ApplyHorizontalMovement(movement.x);
    ApplyVerticalMovement(movement.y);
}
void ClampedMovable::ApplyHorizontalMovement(float movement) {
    Move(kHorizontal, movement, _horizontalMinimum, _horizontalMaximum);
}
void ClampedMovable::ApplyVerticalMovement(float movement) {
    Move(kVertical, movement, _verticalMinimum, _verticalMaximum);
}

void ClampedMovable::Move(Engine::Axis axis, float movement, float beyondStart, float beyondEnd) {
    if (!_clampedObject) {
        Engine::LogWarning(
            Format("There is no object assigned to clamp the movement of on {0}. This component "
                   "doesn't do anything without this.",
                   Host().Name()));
        return;
    }
    // An axis that is switched off is left alone entirely, so the element is neither moved nor
    // limited along it.
    if (!(axis == kHorizontal ? _horizontalClamp : _verticalClamp)) return;

    const float size = SizeOf(*_clampedObject).*axis, room = SizeOf(Host()).*axis;
    // With a room of 1000, a size of 200 and 50 allowed beyond each edge, the start may lie
    // between -50 and 850.
    const float first = -beyondStart, last = room + beyondEnd - size;
    const float wanted = StartInParent(*_clampedObject, axis) + movement;
    // `std::clamp` needs ordered limits. An element too large for them is centred instead: 1200 in
    // a room of 1000 starts at -100.
    const bool fits = last >= first;
    PlaceInParent(*_clampedObject, axis, fits ? std::clamp(wanted, first, last) : (room - size) / 2, size);
}

// A new size of the screen, or of the page around it, may push the element out of its limits.
void ClampedMovable::OnLateFrame() {
    // The exchange stores the new size and returns the old one, so one change causes one
    // correction.
    if (_clampedObject && std::exchange(_size, SizeOf(Host())) != SizeOf(Host())) ApplyMovement({});
}

}  // namespace Slots
