#pragma once

#include "engine/scene/Component.h"

namespace Engine {

// Shows one entry of a recycling list. The same cell later serves another entry.
class CellView : public Component {
public:
    int DataIndex() const { return _dataIndex; }  // -1 while the cell waits to be used again
    bool IsShown() const { return _dataIndex >= 0; }

    // Called when the entry has changed, by RecyclingList::RefreshActiveCellViews.
    virtual void RefreshCellView() {}

private:
    friend class RecyclingList;
    int _dataIndex = -1;
    const CellView* _template = nullptr;
};

}  // namespace Engine
