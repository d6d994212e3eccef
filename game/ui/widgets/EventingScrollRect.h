#pragma once

#include "engine/ui/ScrollRect.h"

namespace Slots {

// A scroll view that other components can follow: it tells whether the player drags it, and how far the
// player tries to move the content, even beyond its ends.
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
