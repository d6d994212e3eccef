/*
 * Supplies a reel with symbols: it reads the name at the current strip position, may exchange it,
 * takes a symbol from the owner's pool and places it under the reel. The exchange uses the symbol
 * maps first, then the replacements for the rows of the result. The latter depend on the spin
 * motion, whose count of spliced symbols tells which row is coming in.
 */
#include "game/reels/ReelStripBufferGenerator.h"

#include "engine/object/Log.h"
#include "game/reels/IReel.h"
#include "game/reels/IReelManagerOwner.h"
#include "game/reels/ReelMotions.h"
#include "game/reels/ReelStripLocation.h"
#include "game/reels/symbols/PaylineSymbolPresentation.h"
#include "game/reels/symbols/Symbol.h"
#include "game/reels/symbols/SymbolPool.h"

namespace Slots {

ReelStripBufferGenerator::ReelStripBufferGenerator(IReelManagerOwner& owner, IReel& reel,
                                                   std::vector<SymbolMap> argSymbolMap)
    : _owner(owner), _symbolMap(std::move(argSymbolMap)), _reel(reel) {}

// ---- Placing symbols ----

Symbol* ReelStripBufferGenerator::GenerateBuffer() {
    Symbol* symbol = GetSymbol(NameOnStrip());
    // LetEnter measures from the first symbol in the reel's list, so the new one must not be in
    // that list yet. BufferGenerated follows when the symbol is in place.
    LetEnter(*symbol);
    BufferGenerated(symbol);
    return symbol;
}

// Sets no position, window index or strip stop. The name still passes through the maps and
// replacements.
Symbol* ReelStripBufferGenerator::GenerateSymbolForReel(const std::string& symbolName, std::uint32_t) {
    Symbol* symbol = GetSymbol(symbolName);
    Place(*symbol);
    return symbol;
}

const std::string& ReelStripBufferGenerator::NameOnStrip() const {
    const std::vector<std::string>& strip = _reel.ReelStrip();
    const std::uint32_t index = _reel.ReelStripLocation().CurrentIndex();
    if (index >= strip.size())
        Engine::LogError("Reel Index is out of bounds: " + std::to_string(index) + "/" +
                         std::to_string(strip.size()));
    // An index past the end is logged and then wraps around: 12 on a strip of 10 gives 2. The
    // strip must not be empty.
    return strip[index % strip.size()];
}

// Places the symbol next to the one that entered before, which is the first in the reel's list.
void ReelStripBufferGenerator::LetEnter(Symbol& symbol) {
    const auto& rows = _reel.DefaultSymbolPositions();
    const auto& symbols = _reel.Symbols();
    const bool isBelow = _reel.SpinDirection() == SpinDirection::Up;
    Engine::Vector scrolled;
    if (!symbols.empty() && rows.size() >= 2) {
        const Engine::Vector neighbour = isBelow ? rows[rows.size() - 2] : rows[1];
        // How far the previous symbol is from the row next to the edge. With rows at y 3, 2 and 1
        // and a reel moving down, a previous symbol at 1.9 gives -0.1, so the new one enters at
        // 2.9 and the spacing stays one row.
        scrolled = symbols.front()->Host().place.position - neighbour;
    }
    const Engine::Vector edge = isBelow ? rows.back() : rows.front();
    // The sign is turned for upward reels, so scrolling too far by 0.1 gives a y of -0.1 in both
    // directions.
    _instantiateOffset = isBelow ? Engine::Vector() - scrolled : scrolled;

    symbol.Host().place.position = edge + scrolled;
    symbol.SetReelWindowIndex(isBelow ? _reel.TotalSymbolCount() - 1 : 0);
    symbol.SetReelStripStopIndex(_reel.ReelStripLocation().CurrentIndex());
    symbol.SetParentReel(&_reel);
    Place(symbol);
}

void ReelStripBufferGenerator::Place(Symbol& symbol) const {
    symbol.Host().SetParent(&_reel.Host(), Engine::Reparent::KeepLocalPlace);
    symbol.Host().SetActive(true);
    if (const auto presentation = symbol.SymbolPresentation()) presentation->EnableRenderers(true);
}

// ---- Choosing symbols ----

Symbol* ReelStripBufferGenerator::GetSymbol(const std::string& symbolName) {
    return _owner.SymbolPool().GetSymbol(GetActualSymbolName(symbolName));
}

std::string ReelStripBufferGenerator::GetActualSymbolName(const std::string& symbolName) {
    const auto mapped = std::ranges::find(_symbolMap, symbolName, &SymbolMap::StartingSymbol);
    if (mapped != _symbolMap.end()) return mapped->ReplacingSymbol;
    const std::string* replacement = ReplacementOfLandingRow();
    return replacement ? *replacement : symbolName;
}

void ReelStripBufferGenerator::SetSymbolReplacements(SymbolReplacements symbolReplacements) {
    if (_replaces) _symbolReplacements = std::move(symbolReplacements);
}

// Null means that the row has no entry or an entry without a value. The pointer leads into the
// map, so it must not be kept when the replacements are set anew.
const std::string* ReelStripBufferGenerator::ReplacementOf(std::uint32_t row) const {
    const auto* replacement = _symbolReplacements.Find(std::to_string(row));
    return replacement && *replacement ? &**replacement : nullptr;
}

// The rows of the result come in from the lowest to the highest.
const std::string* ReelStripBufferGenerator::ReplacementOfLandingRow() const {
    if (_symbolReplacements.empty() || !_reel.HasSpliced()) return nullptr;
    const std::int32_t rows = std::int32_t(_reel.SymbolHeight());
    // The motion raises its count before the reel takes in the row. With three rows, counts 1, 2
    // and 3 give rows 2, 1 and 0; a count of 0 or 4 falls outside and replaces nothing.
    const std::int32_t row = rows - _reel.SpinMotion()->SplicedSymbolsCount();
    return row < 0 || row >= rows ? nullptr : ReplacementOf(std::uint32_t(row));
}

// Ignores the name from the strip and asks the pool directly, so neither symbol maps nor row
// replacements apply.
Symbol* SymbolOverrideBufferGenerator::GetSymbol(const std::string&) {
    Symbol* symbol = _owner.SymbolPool().GetSymbol(SymbolName);
    symbol->Host().SetActive(true);
    return symbol;
}

}  // namespace Slots
