/*
 * Fills a reel from placeholder symbols in the scene. The first fill records the placeholders'
 * positions and destroys them; each fill then makes one symbol per row at these positions, walking
 * backwards along the strip. The count of additional rows for large symbols is adapted to this
 * kind of reel as well.
 */
#include "game/reels/SceneReel.h"

#include "engine/object/Described.h"
#include "engine/scene/World.h"
#include "game/reels/IReelBufferGenerator.h"
#include "game/reels/ReelWindowConfig.h"
#include "game/reels/symbols/Symbol.h"

namespace Slots {

DESCRIBED(SceneReel, ScrollingReel);

void SceneReel::TakePlaces() {
    _restPosition = Host().place.position;
    // The order of the children gives the rows: the first one marks row 0, the highest.
    for (Symbol* placeholder : Host().GetAllInChildren<Symbol>()) {
        _defaultSymbolPositions.emplace_back(placeholder->Host().place.position.x,
                                             placeholder->Host().place.position.y);
        placeholder->Host().SetActive(false);
        Engine::Destroy(&placeholder->Host());
    }
    if (_defaultSymbolPositions.size() != TotalSymbolCount())
        throw std::runtime_error("The reel " + Host().Path() + " needs one symbol for each of its rows");
}

// The symbols are made from the lowest row to the highest, as if they had scrolled in.
void SceneReel::BuildInitialWindow() {
    // Done once. Later fills reuse the positions, because the placeholders are gone.
    if (_defaultSymbolPositions.empty()) TakePlaces();
    // Used for one fill only. The index is that of the lowest row: stop 5 with 3 visible rows and
    // a buffer of 1 gives 8, so rows 4 to 0 take 8, 7, 6, 5, 4, and the stop is in the uppermost
    // visible row.
    if (const auto stop = std::exchange(_openingStop, std::nullopt))
        ReelStripLocation().SetIndex(std::int64_t(*stop) + SymbolHeight() + SymbolBuffer() - 1);
    for (std::uint32_t row = TotalSymbolCount(); row-- > 0; ReelStripLocation().MoveIndexBackwards()) {
        Symbol* symbol = BufferGenerator()->GenerateBuffer();
        symbol->Host().place.position = _defaultSymbolPositions[row];
        symbol->SetReelWindowIndex(row);
        _symbols.emplace(_symbols.begin(), symbol);
    }
}

// Unlike generated reels, also counts equal symbols that land in the window as part of the large symbol.
std::int32_t SceneReel::RowsOfRunAt(std::int64_t spliceIndex) const {
    const auto at = [this](std::int64_t index) -> const std::string& {
        return ReelStrip()[std::size_t(index) % ReelStrip().size()];
    };
    const std::string& name = at(spliceIndex);
    const auto& large = LayoutConfig()->GaurenteedLargeSymbolNames();
    if (!large.empty() && std::ranges::count(large, name) == 0) return 0;

    const auto rows = std::int32_t(SymbolHeight());
    std::int32_t before = 0, run = 0;
    // Starts at 0 at the lowest, since `at` wraps past the end but not below zero. With 4 rows,
    // splice index 9 and equal symbols at 8, 9 and 10, `before` is 1 and `run` becomes 2.
    for (std::int64_t index = std::max<std::int64_t>(spliceIndex - rows, 0); index < spliceIndex; ++index)
        before += at(index) == name;
    while (before + run < rows && at(spliceIndex + run) == name) ++run;
    return run < rows ? run : 0;
}

}  // namespace Slots
