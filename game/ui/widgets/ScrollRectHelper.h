#pragma once

#include <vector>

#include "engine/ui/ScrollRect.h"

namespace Slots {

// Lets a list scroll only while it is longer than its view, and shows arrows and the like only then. Whoever
// has filled the list calls `UpdateScrollingObjects`.
class ScrollRectHelper : public Engine::Component {
public:
    bool WillScroll() const;
    void UpdateScrollingObjects();

    void ScrollToPosition(Engine::Vector position) { ScrollRect->SetNormalizedPosition(position); }
    void ScrollToTop();
    void ScrollToBottom();
    void ScrollToLeft();
    void ScrollToRight();

private:
    Engine::Ref<Engine::ScrollRect> ScrollRect;
    std::vector<Engine::Ref<Engine::SceneObject>> ScrollingObjects;
    AUTHORED(ScrollRectHelper, ScrollRect, ScrollingObjects, UpdateScrollingObjects, ScrollToTop,
             ScrollToBottom, ScrollToLeft, ScrollToRight)
};

}  // namespace Slots
