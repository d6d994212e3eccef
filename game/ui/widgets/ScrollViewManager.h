#pragma once

#include <vector>

#include "engine/ui/ScrollRect.h"

namespace Slots {

// Lays rows that others have made out in a scroll view, from top to bottom and in one or more columns, and
// lets it scroll only if they need more room than there is. It stands on the scroll view's object.
class ScrollViewManager : public Engine::Component {
public:
    using Items = std::vector<Engine::Ref<Engine::SceneObject>>;

    static void SetProperties(Engine::ScrollRect& scrollView);  // how the game's lists feel under the finger

    void CreateVerticalList(Items items);
    void CreateList(Items items) { allScrollComponents = std::move(items); }  // they lie where they should
    const Items& GetScrollComponents() const { return allScrollComponents; }
    void Clear();  // destroys the rows too

    bool AllowsScrolling() const { return ScrollView().Vertical(); }
    void SetScrollEnabled(bool enabled) { ScrollView().SetVertical(enabled); }

    // As the scroll view counts: from the lower left corner, (0, 0), to the upper right one, (1, 1).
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
    float TopPadding = 0, BottomPadding = 0;           // shares of the screen's longer side,
    float VerticalSpacing = 0, HorizontalSpacing = 0;  // so that lists look alike on all devices
    int Columns = 1;
    bool useDifferentSizing = false;  // a list that does not scroll hangs lower by the padding above it
    AUTHORED(ScrollViewManager, ScrollContainer, TopPadding, BottomPadding, VerticalSpacing,
             HorizontalSpacing, Columns, useDifferentSizing, Clear, SetScrollEnabled, ScrollToTop,
             ScrollToBottom)

    Items allScrollComponents;
};

}  // namespace Slots
