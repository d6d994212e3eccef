#pragma once

#include "engine/scene/Component.h"

namespace Engine {

// What a recycling list shows for one entry of its data. The same cell later serves another entry.
class CellView : public Component {
public:
    int DataIndex() const { return _dataIndex; }  // -1: it waits to be used again
    bool IsShown() const { return _dataIndex >= 0; }

    virtual void RefreshCellView() {}  // its entry has changed: see RecyclingList::RefreshActiveCellViews

private:
    friend class RecyclingList;
    int _dataIndex = -1;
    const CellView* _template = nullptr;
};

}  // namespace Engine
