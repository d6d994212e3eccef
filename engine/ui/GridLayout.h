#pragma once

#include "engine/ui/LayoutGroup.h"

namespace Engine {

// Puts the children into rows of equal cells, beginning in the upper left corner.
class GridLayout : public LayoutGroup {
public:
    void SetColumns(int columns) { _columns = columns; }

    Room Measure(Axis axis) const override;
    void Arrange(Axis axis) override;

private:
    int Columns(int members) const;

    Vector _cellSize{100, 100}, _spacing;
    int _columns = 0;  // 0 for as many as there is room for
    AUTHORED(GridLayout, _cellSize, _spacing, _columns)
};

}  // namespace Engine
