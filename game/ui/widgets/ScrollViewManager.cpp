/*
 * Stores the items, sizes the container to hold them, then places them row by row from the top.
 * Whether the scroll view scrolls vertically is decided on the way, and the later steps and all
 * jumps depend on it. The list keeps references to its items until `Clear` destroys them or
 * another list replaces them.
 */
#include "game/ui/widgets/ScrollViewManager.h"

#include <algorithm>
#include <stdexcept>

#include "engine/object/Described.h"
#include "engine/scene/World.h"
#include "engine/ui/Rectangle.h"

namespace Slots {

using Engine::Component;
using Engine::kHorizontal;
using Engine::kVertical;
using Engine::SceneObject;
using Engine::Vector;

DESCRIBED(ScrollViewManager, Component);

namespace {

Vector ShownSize(const SceneObject& item) { return SizeOf(item) * item.place.scale; }

void PlaceShown(SceneObject& item, Engine::Axis axis, float from) {
    // `PlaceInParent` gets the size without scale, while scaling shrinks or grows the item around
    // its pivot. At size 100, scale 0.5 and pivot 0.5, `more` is -50, so the item is placed 25
    // lower and its visible part starts exactly at `from`.
    const float own = SizeOf(item).*axis, more = ShownSize(item).*axis - own;
    PlaceInParent(item, axis, from + more * item.place.pivot.*axis, own);
}

}  // namespace

void ScrollViewManager::SetProperties(Engine::ScrollRect& scrollView) {
    scrollView.SetScrollSensitivity(3);
    scrollView.SetDecelerationRate(0.2f);
}

void ScrollViewManager::OnCreated() {
    for (float* share : {&TopPadding, &BottomPadding, &VerticalSpacing, &HorizontalSpacing})
        *share = std::min(*share, 1.f);
    // `endsRow` takes a remainder by this number, so it must not be zero.
    Columns = std::max(Columns, 1);
    SetProperties(ScrollView());
}

Engine::ScrollRect& ScrollViewManager::ScrollView() const {
    if (auto* scrollView = Get<Engine::ScrollRect>()) return *scrollView;
    throw std::logic_error(Host().Path() + ": its list needs a scroll view");
}

void ScrollViewManager::CreateVerticalList(Items items) {
    // The items have to be stored first, because `ResizeVertically` reads them from the member.
    // Items of an earlier list are dropped here, not destroyed.
    CreateList(std::move(items));
    ResizeVertically();
}

void ScrollViewManager::ResizeVertically() {
    const Vector screen = Engine::TheWorld().Size();
    const float unit = std::max(screen.x, screen.y), top = TopPadding * unit;
    const float rowGap = VerticalSpacing * unit, columnGap = HorizontalSpacing * unit;
    const Items& items = allScrollComponents;
    const auto endsRow = [&](std::size_t i) { return (i + 1) % std::size_t(Columns) == 0; };

    // A row is as high as its last item. All rows are as wide as the last one.
    float total = top + BottomPadding * unit, rowWidth = 0;
    for (std::size_t i = 0; i < items.size(); ++i) {
        // Skips all but the last item of each row. With five items in two columns, the items at 1,
        // 3 and 4 count.
        if (!endsRow(i) && i + 1 < items.size()) continue;
        total += ShownSize(*items[i]).y + (i > 0 ? rowGap : 0);
        rowWidth = ShownSize(*items[i]).x * float(Columns) + columnGap * float(Columns - 1);
    }
    const float view = SizeOf(Host()).y;
    // Has to come before `AllowsScrolling` and `ScrollToTop` below, which both read this setting.
    SetScrollEnabled(total > view);
    const float lowered = useDifferentSizing && !AllowsScrolling() ? top : 0;
    // Positions count from the lower edge, so this aligns the upper edges: a list of 15 in a view
    // of 10 starts at -5.
    PlaceInParent(*ScrollContainer, kVertical, view - total - lowered, total);

    const float left = (SizeOf(*ScrollContainer).x - rowWidth) / 2;
    Vector corner{left, total - top};  // the upper left corner of the next item
    for (std::size_t i = 0; i < items.size(); ++i) {
        SceneObject& item = *items[i];
        item.SetParent(ScrollContainer, Engine::Reparent::KeepLocalPlace);
        const Vector size = ShownSize(item);
        PlaceShown(item, kHorizontal, corner.x);
        // The y axis points up, so an item's lower edge lies its own height below the corner.
        PlaceShown(item, kVertical, corner.y - size.y);
        corner.x += size.x + columnGap;
        if (endsRow(i)) corner = {left, corner.y - size.y - rowGap};
    }
    ScrollToTop();
}

void ScrollViewManager::ScrollToPosition(Vector position) {
    // Left and right jumps also depend on vertical scrolling here.
    if (AllowsScrolling()) ScrollView().SetNormalizedPosition(position);
}

void ScrollViewManager::ResetScrollContentTransform() {
    if (!AllowsScrolling()) ScrollContainer->place.position.y = 0;
}

void ScrollViewManager::Clear() {
    if (allScrollComponents.empty()) return;
    // Scrolls while the container still has its height, then empties it. The references are
    // dropped last, because the loop needs them to destroy the items.
    ScrollToTop();
    ResizeInParent(*ScrollContainer, kVertical, 0);
    for (SceneObject* item : allScrollComponents) Engine::Destroy(item);
    allScrollComponents.clear();
}

}  // namespace Slots
