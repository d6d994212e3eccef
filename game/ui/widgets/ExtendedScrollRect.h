#pragma once

#include "engine/ui/ScrollRect.h"

namespace Slots {

// The scroll view of long lists. Its content can move further than the finger that drags it.
class ExtendedScrollRect : public Engine::ScrollRect {
public:
    float ScrollDragMultiplier() const { return _scrollDragMultiplier; }
    void SetScrollDragMultiplier(float factor) { _scrollDragMultiplier = factor; }

protected:
    float DragMultiplier() const override { return _scrollDragMultiplier; }

private:
    float _scrollDragMultiplier = 1;  // units that the content moves for each unit of the finger
    AUTHORED(ExtendedScrollRect, _scrollDragMultiplier)
};

}  // namespace Slots
