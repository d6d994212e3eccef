/*
 * Splits a flat vector of entries into rows for a recycling list; the derived class sets the row
 * length and fills each row.
 */
#pragma once

#include <span>
#include <vector>

#include "engine/ui/RecyclingList.h"
#include "game/core/checks/KVNAssert.h"

namespace Slots {

// Feeds a list whose rows each show `RowLength` entries side by side.
template <class Entry>
class ListOfRows : public Engine::IListSource {
public:
    int GetNumberOfCells(Engine::RecyclingList&) override {
        // Rounds up: 7 entries at 3 per row give (7 + 2) / 3 = 3 rows, none give 0. RowLength()
        // must not be 0.
        return int((scrollData.size() + RowLength() - 1) / RowLength());
    }
    Engine::CellView* GetCellView(Engine::RecyclingList& list, int row, int) override {
        if (!KVNAssert::MustBeValidIndex(row, GetNumberOfCells(list), "GetCellView: Invalid scrollData"))
            return nullptr;
        // Row 2 of those 7 starts at entry 6 and gets just one.
        const auto rest = std::span(scrollData).subspan(std::size_t(row) * RowLength());
        return &FillRow(list, rest.first(std::min(rest.size(), RowLength())));
    }

protected:
    ~ListOfRows() = default;
    virtual std::size_t RowLength() const = 0;
    virtual Engine::CellView& FillRow(Engine::RecyclingList& list, std::span<const Entry> entries) = 0;

    std::vector<Entry> scrollData;
};

}  // namespace Slots
