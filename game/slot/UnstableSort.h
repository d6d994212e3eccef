#pragma once

#include <cstddef>
#include <utility>

namespace Slots {

// Sorts a list in place. The order of equal elements is part of the game's rules: of two bonuses with the
// same priority, the later one plays first. So this must not be replaced by a library's sort.
template <class List, class Before>
void UnstableSort(List& list, std::ptrdiff_t first, std::ptrdiff_t last, const Before& before) {
    if (first >= last) return;

    const auto pivot = list[std::size_t(first + (last - first) / 2)];
    std::ptrdiff_t i = first, j = last;
    for (;;) {
        while (i < last && before(list[std::size_t(i)], pivot)) ++i;
        while (j > first && before(pivot, list[std::size_t(j)])) --j;
        if (i > j) break;
        std::swap(list[std::size_t(i++)], list[std::size_t(j--)]);
    }
    UnstableSort(list, first, j, before);
    UnstableSort(list, i, last, before);
}
template <class List, class Before>
void UnstableSort(List& list, const Before& before) {
    UnstableSort(list, 0, std::ptrdiff_t(list.size()) - 1, before);
}

}  // namespace Slots
