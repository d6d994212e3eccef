/*
 * Asks its owner for more entries when the list is scrolled to its end, and waits for
 * `OnScrollDataReloaded` before it asks again. `_loadingNew` marks the time between the two.
 */
#include "game/ui/widgets/InfiniteScroller.h"

#include "engine/object/Described.h"

namespace Slots {

using Engine::Component;
using Engine::RecyclingList;

DESCRIBED(InfiniteScroller, Component);

void InfiniteScroller::Initialize(Engine::IListSource* source, CellCallback cellVisibilityChanged,
                                  std::function<void()> loadDataCallback) {
    _loadDataCallback = std::move(loadDataCallback);
    _scroller->Scrolled.Add(this, &InfiniteScroller::OnScrolled);
    if (cellVisibilityChanged)
        _scroller->CellViewVisibilityChanged.Add(this, std::move(cellVisibilityChanged));
    _scroller->SetSource(source);
}

void InfiniteScroller::OnScrolled(RecyclingList& list) {
    if (list.NormalizedScrollPosition() < 1 || _loadingNew || _countScrollData >= _countTotalData) return;
    // Set before the callback, which may deliver the entries at once and so clear the flag.
    _loadingNew = true;
    if (_loadDataCallback) _loadDataCallback();
}

void InfiniteScroller::OnScrollDataReloaded(int itemCount, int itemsPerRow, int itemOffset) {
    _countScrollData = itemCount;
    _scroller->ReloadData();
    // With 20 earlier entries, 4 per row and an offset of 1, this is 20 / 4 + 1 - 1 = 5, the sixth
    // row counted from 0.
    _scroller->JumpToDataIndex(itemsPerRow != 0 ? _countPreloadData / itemsPerRow + 1 - itemOffset : 0);
    // Cleared last, so that scroll events raised by the reload or the jump don't request another
    // load.
    _loadingNew = false;
}

float InfiniteScroller::GetScrollWidth() const { return SizeOf(_scroller->Host()).x; }
float InfiniteScroller::GetScrollHeight() const { return SizeOf(_scroller->Host()).y; }

}  // namespace Slots
