#pragma once

#include <vector>

#include "engine/ui/ScrollRect.h"

namespace Slots {

// Lets a list scroll only if it is longer than its view, and shows `ScrollingObjects`, such as arrows, only
// then. Call `UpdateScrollingObjects` after the list has been filled.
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
