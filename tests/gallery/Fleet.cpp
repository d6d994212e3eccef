/*
 * Supplies a recycling list with rows for a numbered fleet, working each row out from its index
 * instead of storing it. Fleet registers itself as the list's source at the start, and the list
 * then asks it for the count, the height and the rows.
 */
#include "tests/gallery/Fleet.h"

#include "engine/object/Described.h"
#include "engine/ui/Label.h"

namespace Gallery {

using namespace Engine;

DESCRIBED(ShipRow, CellView);
DESCRIBED(Fleet, Component);

void ShipRow::Show(int number) {
    static const char* const moods[] = {"Patient",  "Merry",  "Silver", "Stormy", "Lucky",
                                        "Northern", "Sleepy", "Bold",   "Amber"};
    static const char* const names[] = {"Gull", "Heron", "Pearl", "Lantern", "Otter", "Tide", "Mermaid"};
    // The list may hand over a row that showed another ship before, so every label is written
    // anew. The texts depend on the number alone, so a ship looks the same whenever it scrolls
    // back; number 1 carries 7919 % 900 + 100 = 819.
    _number->SetText(fmt::format("{}", number));
    _name->SetText(fmt::format("{} {}", moods[number % std::size(moods)], names[number % std::size(names)]));
    _cargo->SetText(fmt::format("{}", number * 7919 % 900 + 100));
}

void Fleet::OnStarted() { Get<RecyclingList>()->SetSource(this); }

void Fleet::Show(int step) {
    // The step has to be set before the reload, because the count and the rows depend on it.
    _step = step;
    Get<RecyclingList>()->ReloadData();
}

void Fleet::JumpToLast() {
    RecyclingList& list = *Get<RecyclingList>();
    list.JumpToDataIndex(list.NumberOfCells() - 1, {.seconds = 0.6f});
}

// Rounds up, so that a last, incomplete step still gets a row: 10,000 ships in steps of 3 make
// 3334 rows, the last with number 1 + 3333 * 3 = 10,000.
int Fleet::GetNumberOfCells(RecyclingList&) { return (_ships + _step - 1) / _step; }

float Fleet::GetCellViewSize(RecyclingList&, int) { return _row->Host().place.size.y; }

CellView* Fleet::GetCellView(RecyclingList& list, int dataIndex, int) {
    ShipRow& row = list.GetCellView(*_row);
    row.Show(1 + dataIndex * _step);
    return &row;
}

}  // namespace Gallery
