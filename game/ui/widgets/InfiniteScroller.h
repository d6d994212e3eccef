#pragma once

#include <functional>

#include "engine/ui/RecyclingList.h"

namespace Slots {

// Loads more of a long list whenever the player has come to its end.
class InfiniteScroller : public Engine::Component {
public:
    using CellCallback = std::function<void(Engine::CellView&)>;  // a cell comes or goes

    void Initialize(Engine::IListSource* source, CellCallback cellVisibilityChanged,
                    std::function<void()> loadDataCallback);

    void SetTotalDataCount(int count) { _countTotalData = count; }      // 0: it never asks for more
    void SetPreloadDataCount(int count) { _countPreloadData = count; }  // before what is being loaded

    // By the owner, when its source has the new entries: the list then shows the row where they begin.
    // Without a number of items in each row, it begins anew.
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
