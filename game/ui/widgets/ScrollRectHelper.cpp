/*
 * Compares the heights of content and view, and switches vertical scrolling to match. The jumps do
 * nothing in a direction that is switched off, so update before jumping.
 */
#include "game/ui/widgets/ScrollRectHelper.h"

#include "engine/object/Described.h"
#include "engine/ui/Layout.h"

namespace Slots {

using Engine::Component;

DESCRIBED(ScrollRectHelper, Component);

bool ScrollRectHelper::WillScroll() const {
    const Engine::SceneObject* content = ScrollRect->Content();
    // Content exactly as high as the view doesn't scroll, nor does a view without content.
    return content && SizeOf(ScrollRect->ViewRect()).y < SizeOf(*content).y;
}

void ScrollRectHelper::UpdateScrollingObjects() {
    // Has to run before `WillScroll`, which would otherwise measure outdated sizes.
    Engine::RebuildLayouts();  // includes rows that were just added
    const bool willScroll = WillScroll();
    for (const auto& object : ScrollingObjects) object->SetActive(willScroll);
    ScrollRect->SetVertical(willScroll);
}

void ScrollRectHelper::ScrollToTop() {
    if (ScrollRect->Vertical()) ScrollToPosition({0, 1});
}
void ScrollRectHelper::ScrollToBottom() {
    if (ScrollRect->Vertical()) ScrollToPosition({0, 0});
}
void ScrollRectHelper::ScrollToLeft() {
    if (ScrollRect->Horizontal()) ScrollToPosition({0, 0});
}
void ScrollRectHelper::ScrollToRight() {
    if (ScrollRect->Horizontal()) ScrollToPosition({1, 0});
}

}  // namespace Slots
