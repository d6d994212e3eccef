#pragma once

#include <vector>

#include "engine/animation/Curve.h"
#include "engine/object/Routine.h"
#include "engine/ui/ScrollRect.h"

namespace Slots {

// Lays items that others have made out in a row, and switches the scroll view on its object on if they need
// more room than there is. Gaps are shares of the width of `CanvasTransform`.
class HorizontalScrollViewManager : public Engine::Component {
public:
    using Items = std::vector<Engine::Ref<Engine::SceneObject>>;

    void CreateHorizontalList(Items items);
    void CreateList(Items items) { allScrollComponents = std::move(items); }
    void ResizeHorizontally();
    const Items& GetScrollComponents() const { return allScrollComponents; }
    void Clear();  // destroys the items too

    bool AllowsScrolling() const { return ScrollView().IsEnabled(); }
    float CurrentScrollPosition() const { return ScrollView().HorizontalNormalizedPosition(); }
    void ScrollToPosition(float position);  // from 0, at the left, to 1
    void ScrollToLeft() { ScrollToPosition(0); }
    void ScrollToRight() { ScrollToPosition(1); }

    // Along a curve; the second one until an item can be seen.
    Engine::Routine ScrollToPosition(Engine::Vector target, float seconds, Engine::Curve curve);
    Engine::Routine ScrollToTransform(Engine::Ref<Engine::SceneObject> item, float seconds,
                                      Engine::Curve curve);

    void OnCreated() override;

private:
    Engine::ScrollRect& ScrollView() const;

    Engine::Ref<Engine::SceneObject> CanvasTransform, ScrollContainer;
    float HorizontalSpacingRatio = 0, LeftPaddingRatio = 0, RightPaddingRatio = 0;
    AUTHORED(HorizontalScrollViewManager, CanvasTransform, ScrollContainer, HorizontalSpacingRatio,
             LeftPaddingRatio, RightPaddingRatio, Clear, ScrollToLeft, ScrollToRight)

    Items allScrollComponents;
};

}  // namespace Slots
