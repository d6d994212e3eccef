#pragma once

#include <functional>

#include "engine/ui/RecyclingList.h"

namespace Slots {

// Loads more entries of a long list whenever the player reaches its end.
class InfiniteScroller : public Engine::Component {
public:
    using CellCallback = std::function<void(Engine::CellView&)>;  // called when a cell appears or disappears

    void Initialize(Engine::IListSource* source, CellCallback cellVisibilityChanged,
                    std::function<void()> loadDataCallback);

    // The number of all entries; 0 to load no more.
    void SetTotalDataCount(int count) { _countTotalData = count; }
    // The number of entries before the next load.
    void SetPreloadDataCount(int count) { _countPreloadData = count; }

    // The owner calls this when its source has the new entries. The list then shows the row where they begin,
    // or starts at the top if `itemsPerRow` is 0.
    void OnScrollDataReloaded(int itemCount, int itemsPerRow, int itemOffset);

    Engine::RecyclingList& Scroller() const { return *_scroller; }
    float GetScrollWidth() const;
    float GetScrollHeight() const;

private:
    void OnScrolled(Engine::RecyclingList& list);

    Engine::Ref<Engine::RecyclingList> _scroller;
    AUTHORED(InfiniteScroller, _scroller)

    std::function<void()> _loadDataCallback;
    int _countScrollData = 0, _countPreloadData = 0, _countTotalData = 0;
    bool _loadingNew = false;
};

}  // namespace Slots
