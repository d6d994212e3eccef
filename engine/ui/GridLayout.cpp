/*
 * Lays out members in equal cells, row after row. Measure and Arrange both take the column count
 * from Columns, which depends on the object's present width unless a number is set, so the width
 * has to be settled before the vertical axis.
 */
#include "engine/ui/GridLayout.h"

#include "engine/object/Described.h"

namespace Engine {

DESCRIBED(GridLayout, LayoutGroup);

int GridLayout::Columns(int members) const {
    if (_columns > 0) return _columns;
    // Three cells have two gaps, so one gap is added to the room: a width of 320 with cells of 100
    // and gaps of 10 gives 330 / 110 = 3. The small extra keeps rounding from losing a column.
    const float room = SizeOf(Host()).x - _padding.Both(kHorizontal) + _spacing.x + 0.001f;
    const float step = _cellSize.x + _spacing.x;
    return step > 0 ? std::max(1, int(room / step)) : std::max(1, members);
}

Room GridLayout::Measure(Axis axis) const {
    const int members = int(Members().size()), columns = Columns(members);
    // Rows are rounded up: 7 members in 3 columns take 3 rows.
    const int cells = axis == kHorizontal ? std::min(columns, members) : (members + columns - 1) / columns;
    const auto extent = [&](int count) {
        const float inner =
            float(count) * (_cellSize.*axis + _spacing.*axis) - (count > 0 ? _spacing.*axis : 0);
        return inner + _padding.Both(axis);
    };
    const bool mayWrap = axis == kHorizontal && _columns == 0;
    return {extent(mayWrap ? std::min(1, members) : cells), extent(cells)};
}

void GridLayout::Arrange(Axis axis) {
    const std::vector<SceneObject*> members = Members();
    const int columns = Columns(int(members.size()));
    // Rows count from the top, the alignment from the bottom.
    const float align = axis == kHorizontal ? _childAlignment.x : 1 - _childAlignment.y;
    const float spare = SizeOf(Host()).*axis - Measure(axis).preferred;
    const float first = _padding.Before(axis) + spare * align;
    for (int i = 0; i < int(members.size()); ++i) {
        const int cell = axis == kHorizontal ? i % columns : i / columns;
        Place(*members[std::size_t(i)], axis, first + float(cell) * (_cellSize.*axis + _spacing.*axis),
              _cellSize.*axis);
    }
}

}  // namespace Engine
