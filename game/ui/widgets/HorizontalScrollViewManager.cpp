/*
 * Places given items side by side in a container, sizes the container to fit them, and scrolls the
 * row at once or along a curve. `ResizeHorizontally` decides whether the scroll view is enabled,
 * and the immediate scrolling methods do nothing while it is disabled. `CreateHorizontalList`
 * therefore stores the items, lays them out and scrolls last.
 */
#include "game/ui/widgets/HorizontalScrollViewManager.h"

#include <algorithm>
#include <stdexcept>

#include "engine/animation/Tween.h"
#include "engine/object/Described.h"
#include "engine/scene/World.h"
#include "engine/ui/Rectangle.h"
#include "game/ui/widgets/ScrollViewManager.h"

namespace Slots {

using Engine::Component;
using Engine::kHorizontal;
using Engine::kVertical;
using Engine::Routine;
using Engine::SceneObject;
using Engine::Vector;

DESCRIBED(HorizontalScrollViewManager, Component);

void HorizontalScrollViewManager::OnCreated() { ScrollViewManager::SetProperties(ScrollView()); }

Engine::ScrollRect& HorizontalScrollViewManager::ScrollView() const {
    if (auto* scrollView = Get<Engine::ScrollRect>()) return *scrollView;
    throw std::logic_error(Host().Path() + ": its list needs a scroll view");
}

void HorizontalScrollViewManager::CreateHorizontalList(Items items) {
    CreateList(std::move(items));
    ResizeHorizontally();
    ScrollToLeft();
}

void HorizontalScrollViewManager::ResizeHorizontally() {
    const float unit = SizeOf(*CanvasTransform).x, gap = HorizontalSpacingRatio * unit;
    const Items& items = allScrollComponents;
    // For a canvas 1000 wide, paddings of 0.05, a spacing of 0.02 and three items of 200, this is
    // 100 + 40, and the items bring it to 740.
    float total = (LeftPaddingRatio + RightPaddingRatio) * unit + gap * (float(items.size()) - 1);
    for (const auto& item : items) total += SizeOf(*item).x;
    PlaceInParent(*ScrollContainer, kHorizontal, 0, total);
    ScrollView().SetEnabled(total > SizeOf(Host()).x);

    float left = LeftPaddingRatio * unit;
    for (const auto& item : items) {
        // Each item joins the container before it is placed, since the placement is relative to
        // the parent. In the example above the items start at 50, 270 and 490.
        item->SetParent(ScrollContainer, Engine::Reparent::KeepLocalPlace);
        const Vector size = SizeOf(*item);
        PlaceInParent(*item, kHorizontal, left, size.x);
        // Centres the item vertically: a height of 60 in a container of 100 starts at 20.
        PlaceInParent(*item, kVertical, (SizeOf(*ScrollContainer).y - size.y) / 2, size.y);
        left += size.x + gap;
    }
}

void HorizontalScrollViewManager::ScrollToPosition(float position) {
    if (AllowsScrolling()) ScrollView().SetHorizontalNormalizedPosition(position);
}

Routine HorizontalScrollViewManager::ScrollToPosition(Vector target, float seconds, Engine::Curve curve) {
    const Vector start = ScrollView().NormalizedPosition();
    // The references in the lambda stay valid, because `start` and `target` live in this
    // coroutine's frame until the tween ends.
    co_await Engine::Tween(seconds, std::move(curve),
                           [&](float t) { ScrollView().SetNormalizedPosition(Lerp(start, target, t)); });
}

Routine HorizontalScrollViewManager::ScrollToTransform(Engine::Ref<SceneObject> item, float seconds,
                                                       Engine::Curve curve) {
    // The range in which an item can be scrolled to the middle. An item at either end of it leaves a small
    // margin to the end of the view.
    const float content = SizeOf(*ScrollContainer).x, width = SizeOf(*item).x;
    const float range = content - SizeOf(Host()).x / 2 - width * 1.2f;
    // Leaves before the division below if the range is empty or negative.
    if (range <= 0) co_return;
    // The item's centre, measured from the middle of the content. With a content of 2000, a view
    // of 1000 and an item of 100, the range is 1380. An item that starts at 1295 has its centre at
    // 345, and (345 + 690) / 1380 scrolls to 0.75.
    const float middle = StartInParent(*item, kHorizontal) + width / 2 - content / 2;
    const float target = std::clamp((middle + range / 2) / range, 0.f, 1.f);
    if (target == CurrentScrollPosition()) co_return;
    co_await ScrollToPosition(Vector{target, 0}, seconds, std::move(curve));
}

void HorizontalScrollViewManager::Clear() {
    if (allScrollComponents.empty()) return;
    // Scrolls back while the row still has its width, then shrinks the container. The items are
    // destroyed before the list that refers to them is emptied.
    ScrollToLeft();
    ResizeInParent(*ScrollContainer, kHorizontal, 0);
    for (SceneObject* item : allScrollComponents) Engine::Destroy(item);
    allScrollComponents.clear();
}

}  // namespace Slots
