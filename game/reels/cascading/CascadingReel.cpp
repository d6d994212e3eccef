/*
 * Keeps a column of symbols in two parallel forms, `_symbols` by row and the cells that carry and
 * animate them, so a change to one usually needs the matching change to the other. A spin drops
 * the old symbols and later fills the rows from the strip at the stop. A cascade takes two calls:
 * `DestroySymbols` empties rows, then `CascadeSymbols` closes the gaps and draws new symbols from
 * further up the strip. The cells report their animations here, and the manager hears when the
 * last one has ended.
 */
#include "game/reels/cascading/CascadingReel.h"

#include "engine/object/Described.h"
#include "game/reels/CascadingReelWindowConfig.h"
#include "game/reels/cascading/CascadingReelManager.h"
#include "game/reels/cascading/CascadingReelSymbolPlaceholder.h"
#include "game/reels/symbols/PaylineSymbolPresentation.h"
#include "game/reels/symbols/Symbol.h"

namespace Slots {

DESCRIBED(CascadingReel, Engine::Component);

// The cells must have been added as children before, because their number decides the number of
// rows. The strip must not be empty, since positions on it are taken modulo its length.
void CascadingReel::Initialize(CascadingReelManager& reelManager, std::uint32_t index,
                               std::vector<std::string> reelStrip,
                               const CascadingReelLayoutConfig& layoutConfig) {
    _reelManager = &reelManager;
    _index = index;
    ApplyReelSet(std::move(reelStrip), false);
    // Positions are stored relative to the reel, so they stay valid when the reel is moved.
    const Engine::Matrix toLocal = Host().Area().toWorld.Inverse();
    for (std::size_t row = 0; row < Children().size(); ++row) {
        Children()[row]->Initialize(reelManager, *this, layoutConfig.SymbolPlaceholders().at(row));
        const Engine::Vector place = toLocal(Children()[row]->Host().WorldPosition());
        _defaultSymbolPositions.emplace_back(place.x, place.y);
    }
    ResetSymbols(0);
}

// ---- A spin ----

void CascadingReel::SpinStart() {
    // Without a stop `CanStopSpinning` is false, so `SpinStop` does nothing until the result has
    // arrived.
    _upcomingReelStopIndex.reset();
    _isBigSymbolPlaced = _isLocked = false;
    _symbols = GetCleanSymbolBuffer();
    for (const auto& cell : Children()) cell->DropSymbol();
}

void CascadingReel::AllowedToFinish(std::int32_t reelResultIndex, float, float) {
    _upcomingReelStopIndex = reelResultIndex;
    // Must come before the loop, because `PeekSymbol` counts from this index. On a strip of 30
    // with stop 29, three rows show the entries 29, 0 and 1.
    _reelStripLocation.SetIndex(reelResultIndex);
    for (std::size_t row = 0; row < _symbols.size(); ++row) {
        _symbols[row] = PeekSymbol(row);
        Children()[row]->NewSymbol(_symbols[row]);
    }
}

void CascadingReel::SpinStop() {
    if (!CanStopSpinning()) return;
    for (const auto& cell : Children()) cell->Slam();
}

// ---- A cascade ----

void CascadingReel::DestroySymbols(const std::vector<int>& rowsToDestroy) {
    if (_isLocked) return;
    // A large symbol fills all rows, so it goes as a whole even if `rowsToDestroy` names one row
    // or none.
    const bool all = std::exchange(_isBigSymbolPlaced, false);
    for (std::size_t row = 0; row < _symbols.size(); ++row) {
        if (!all && std::ranges::count(rowsToDestroy, int(row)) == 0) continue;
        _symbols[row] = nullptr;
        Children()[row]->DestroySymbol();
    }
}

void CascadingReel::CascadeSymbols() {
    if (_isLocked) return;
    std::size_t gaps = 0;  // empty rows below the current one
    // Goes from the bottom up, so that the row a symbol falls into is already empty. With A, gap,
    // B, gap from top to bottom, B moves down by 1 to row 3 and A by 2 to row 2, which leaves rows
    // 0 and 1 to fill.
    for (std::size_t row = _symbols.size(); row-- > 0;) {
        if (!_symbols[row]) {
            ++gaps;
        } else if (gaps > 0) {
            _symbols[row + gaps] = std::exchange(_symbols[row], nullptr);
            Children()[row + gaps]->ShiftSymbol(Children()[row]->DetachSymbol(), int(gaps));
        }
    }
    // Fills the lowest gap first, as each new symbol lies one step further back on the strip. From
    // index 10 with two gaps, row 1 gets entry 9 and row 0 entry 8, and the index again belongs to
    // the top row.
    for (std::size_t row = gaps; row-- > 0;) {
        _symbols[row] = TakeNewSymbol();
        Children()[row]->NewSymbol(_symbols[row]);
    }
}

void CascadingReel::PlaceBigSymbol(Symbol* symbol, bool parent) {
    // This also clears the lock and the flag for a large symbol, so the flag is set afterwards,
    // and a lock has to be set after this call.
    ReleaseSymbols();
    _isBigSymbolPlaced = true;
    if (parent) Children().front()->ResetSymbol(symbol);
    _symbols.assign(Children().size(), symbol);
}

// ---- Symbols ----

void CascadingReel::SetReelWindow(const std::vector<std::string>& reelWindow,
                                  std::uint32_t argReelstripLocation) {
    ReleaseSymbols();
    _reelStripLocation.SetIndex(argReelstripLocation);
    // If the window has fewer names than the reel has rows, the remaining rows stay empty.
    for (std::size_t row = 0; row < std::min(_symbols.size(), reelWindow.size()); ++row) {
        if (reelWindow[row].empty()) continue;
        _symbols[row] = _reelManager->GetSymbolInstance(reelWindow[row]);
        Children()[row]->ResetSymbol(_symbols[row]);
    }
}

void CascadingReel::ResetSymbols(std::uint32_t reelStripPos) {
    std::vector<std::string> names;
    for (std::size_t row = 0; row < Children().size(); ++row)
        names.push_back(_reelStrip[(reelStripPos + row) % _reelStrip.size()]);
    SetReelWindow(names, reelStripPos);
}

// Asks the cells, because `_symbols` contains a large symbol several times, but only one cell carries it.
void CascadingReel::ReleaseSymbols() {
    for (const auto& cell : Children()) _reelManager->ReleaseSymbolInstance(cell->DetachSymbol());
    _symbols = GetCleanSymbolBuffer();
    _isBigSymbolPlaced = _isLocked = false;
}

void CascadingReel::ResetSymbolPresentation() {
    for (const auto& cell : Children())
        if (const Symbol* symbol = cell->Symbol(); symbol && symbol->SymbolPresentation())
            symbol->SymbolPresentation()->HandleReset();
}

std::vector<Engine::Ref<Symbol>> CascadingReel::GetCleanSymbolBuffer() const {
    return std::vector<Engine::Ref<Symbol>>(Children().size());
}

// ---- Strip ----

void CascadingReel::ApplyReelSet(std::vector<std::string> strip, bool applyRandomLocation) {
    _reelStrip = std::move(strip);
    const auto length = std::uint32_t(_reelStrip.size());
    // Without a random location the index is kept and only the length changes, unlike
    // `ResetReelStripLocation`, which returns to 0. The symbols on display stay the same.
    _reelStripLocation = applyRandomLocation
                             ? ReelStripLocation::AtRandom(length)
                             : Slots::ReelStripLocation(_reelStripLocation.CurrentIndex(), length);
}

// Leaves the index alone, but requests a symbol instance from the manager with each call, so it is
// no mere look at the strip.
Symbol* CascadingReel::PeekSymbol(std::size_t offset) const {
    return _reelManager->GetSymbolInstance(
        _reelStrip[(_reelStripLocation.CurrentIndex() + offset) % _reelStrip.size()]);
}

Symbol* CascadingReel::TakeNewSymbol() {
    _reelStripLocation.MoveIndexBackwards();
    return PeekSymbol(0);
}

// ---- Running animations ----

void CascadingReel::OnChildAnimationBegun(const CascadingReelSymbolPlaceholder& child) {
    animatingChildren.insert(&child);
    _reelManager->OnChildAnimationBegun(*this);
}

void CascadingReel::OnChildAnimationCompleted(const CascadingReelSymbolPlaceholder& child) {
    // `erase` yields 0 for a cell that is not registered, so a repeated report cannot announce the
    // end twice. If two cells are moving, the first report stays silent and the second one informs
    // the manager.
    if (animatingChildren.erase(&child) && !IsChildrenAnimationInProgess()) OnChildrenAnimationCompleted();
}

void CascadingReel::OnChildrenAnimationCompleted() { _reelManager->OnChildAnimationCompleted(*this); }

}  // namespace Slots
