#pragma once

#include "engine/ui/ScrollRect.h"

namespace Slots {

// A scroll view that lets others follow the player's finger: whether it drags, and how far it asks the
// content to go, beyond the edges too.
class EventingScrollRect : public Engine::ScrollRect {
public:
    bool IsBeingDragged() const { return IsDragged(); }

    void OnDrag(const Engine::PointerEvent& event) override;
    void OnScroll(const Engine::PointerEvent& event) override;

private:
    Engine::Event<Engine::Vector> _clampedPositionDeltaChanged;
    AUTHORED(EventingScrollRect, _clampedPositionDeltaChanged)
};

}  // namespace Slots
