#pragma once

#include <vector>

#include "engine/animation/Curve.h"
#include "engine/object/Routine.h"
#include "engine/ui/ScrollRect.h"

namespace Slots {

// Lays out items, which the caller has made, in a row. The scroll view on its object is only enabled if the
// row doesn't fit. The ratios are parts of the width of `CanvasTransform`.
class HorizontalScrollViewManager : public Engine::Component {
public:
    using Items = std::vector<Engine::Ref<Engine::SceneObject>>;

    void CreateHorizontalList(Items items);
    void CreateList(Items items) { allScrollComponents = std::move(items); }
    void ResizeHorizontally();
    const Items& GetScrollComponents() const { return allScrollComponents; }
    void Clear();  // also destroys the items

    bool AllowsScrolling() const { return ScrollView().IsEnabled(); }
    float CurrentScrollPosition() const { return ScrollView().HorizontalNormalizedPosition(); }
    void ScrollToPosition(float position);  // from 0 (left) to 1 (right)
    void ScrollToLeft() { ScrollToPosition(0); }
    void ScrollToRight() { ScrollToPosition(1); }

    // Scroll along a curve: to a position, or until the item is visible.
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
