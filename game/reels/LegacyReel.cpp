/*
 * Fills a reel with its first symbols and stocks symbols for later spins. BuildInitialWindow walks
 * along the strip from the current location, or from the opening stop if one was set, and has the
 * generator create one symbol per row. The direction of the walk, the place of each symbol and its
 * order in the list all depend on whether the reel is filled from below. At the end the location
 * is set for the scrolling that follows.
 */
#include "game/reels/LegacyReel.h"

#include "engine/object/Described.h"
#include "game/reels/IReelBufferGenerator.h"
#include "game/reels/IReelManagerOwner.h"
#include "game/reels/ReelWindowConfig.h"
#include "game/reels/symbols/Symbol.h"
#include "game/reels/symbols/SymbolDisplayOrder.h"
#include "game/reels/symbols/SymbolPool.h"

namespace Slots {

DESCRIBED(LegacyReel, ScrollingReel);

Engine::Vector LegacyReel::RestPosition() const { return LayoutConfig()->Position(); }

void LegacyReel::BuildInitialWindow() {
    const std::uint32_t rows = TotalSymbolCount();
    // Only missing rows are added, each one symbol height below the last: with a height of 2 they
    // lie at 0, -2, -4.
    while (_defaultSymbolPositions.size() < rows)
        _defaultSymbolPositions.emplace_back(
            0, -float(_defaultSymbolPositions.size()) * LayoutConfig()->SymbolHeight());

    const bool isFilledFromBelow =
        SpinDirection() == Slots::SpinDirection::Up || BufferGenerator()->MakesLargeSymbols();
    // The first entry is always the symbol that came in last, even if the symbols were made in another order.
    const bool isMadeInReverse = isFilledFromBelow && SpinDirection() != Slots::SpinDirection::Up;
    // The stop names the uppermost visible row, but filling begins at an outer row. With stop 10,
    // three visible rows and one waiting row on each side, filling from above begins at 9, and
    // from below at 13. The exchange clears the stop, so it applies to one build only.
    if (const auto stop = std::exchange(_openingStop, std::nullopt))
        ReelStripLocation().SetIndex(*stop - std::int64_t(SymbolBuffer()) +
                                     (isFilledFromBelow ? rows - 1 : 0));
    for (std::uint32_t i = 0; i < rows; ++i) {
        Symbol* symbol = BufferGenerator()->GenerateBuffer();
        symbol->Host().place.position = _defaultSymbolPositions[isFilledFromBelow ? rows - 1 - i : i];
        symbol->SetReelWindowIndex(isMadeInReverse ? rows - 1 - i : i);
        _symbols.emplace(isMadeInReverse ? _symbols.begin() : _symbols.end(), symbol);
        if (isFilledFromBelow)
            ReelStripLocation().MoveIndexBackwards();
        else
            ReelStripLocation().MoveIndexForward();
    }
    // The loop has left the location beyond the far end of the window. It goes back to the entry
    // before that of the first symbol in the list.
    ReelStripLocation().SetIndex(std::int64_t(_symbols.front()->ReelStripStopIndex()) - 1);
    WarmPool();
}

// Creates symbols in advance, so that none has to be loaded while the reel spins.
void LegacyReel::WarmPool() {
    ReleaseCachedSymols();
    if (!_owner->SymbolDisplayOrder()) return;
    // One symbol per visible row for each name, enough for a window full of the same symbol: 10
    // names and 3 rows make 30.
    for (const std::string& name : _owner->SymbolDisplayOrder()->DisplayOrder())
        for (std::uint32_t i = 0; i < SymbolHeight(); ++i) {
            Symbol* symbol = _owner->SymbolPool().GetSymbol(name);
            symbol->Host().SetParent(&Host(), Engine::Reparent::KeepLocalPlace);
            _symbolsToRelease.emplace_back(symbol);
        }
}

}  // namespace Slots
