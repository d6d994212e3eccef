#pragma once

#include <vector>

#include "engine/ui/ScrollRect.h"

namespace Slots {

// Lays out items, which the caller has made, in a scroll view: from top to bottom, in one or more columns. It
// scrolls only if the items don't fit. It belongs on the scroll view's object.
class ScrollViewManager : public Engine::Component {
public:
    using Items = std::vector<Engine::Ref<Engine::SceneObject>>;

    // Sets how the game's lists react to the finger.
    static void SetProperties(Engine::ScrollRect& scrollView);

    void CreateVerticalList(Items items);
    // For items that are already in place.
    void CreateList(Items items) { allScrollComponents = std::move(items); }
    const Items& GetScrollComponents() const { return allScrollComponents; }
    void Clear();  // also destroys the items

    bool AllowsScrolling() const { return ScrollView().Vertical(); }
    void SetScrollEnabled(bool enabled) { ScrollView().SetVertical(enabled); }

    // (0, 0) is the lower left corner, and (1, 1) the upper right one.
    void ScrollToPosition(Engine::Vector position);
    void ScrollToTop() { ScrollToPosition({0, 1}); }
    void ScrollToBottom() { ScrollToPosition({0, 0}); }
    void ScrollToLeft() { ScrollToPosition({0, 0}); }
    void ScrollToRight() { ScrollToPosition({1, 0}); }
    Engine::Vector GetScrollPosition() const { return ScrollView().NormalizedPosition(); }
    void ResetScrollContentTransform();

    void OnCreated() override;

private:
    Engine::ScrollRect& ScrollView() const;
    void ResizeVertically();

    Engine::Ref<Engine::SceneObject> ScrollContainer;
    float TopPadding = 0, BottomPadding = 0;           // parts of the screen's longer side,
    float VerticalSpacing = 0, HorizontalSpacing = 0;  // so that lists look alike on all devices
    int Columns = 1;
    bool useDifferentSizing = false;  // moves a list that doesn't scroll down by the padding above it
    AUTHORED(ScrollViewManager, ScrollContainer, TopPadding, BottomPadding, VerticalSpacing,
             HorizontalSpacing, Columns, useDifferentSizing, Clear, SetScrollEnabled, ScrollToTop,
             ScrollToBottom)

    Items allScrollComponents;
};

}  // namespace Slots
