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

namespace {

// Where the next one enters: in line with the one before, which is the first of the list.
Engine::Vector EntranceOf(const IReel& reel) {
    const auto& rows = reel.DefaultSymbolPositions();
    const auto& symbols = reel.Symbols();
    const bool isBelow = reel.SpinDirection() == SpinDirection::Up;
    const Engine::Vector edge = isBelow ? rows.back() : rows.front();
    if (symbols.empty() || rows.size() < 2) return edge;
    const Engine::Vector neighbour = isBelow ? rows[rows.size() - 2] : rows[1];
    return symbols.front()->Host().place.position + edge - neighbour;
}

void Place(Symbol& symbol, IReel& reel) {
    symbol.Host().SetParent(&reel.Host(), Engine::Reparent::KeepLocalPlace);
    symbol.Host().SetActive(true);
    if (auto* presentation = symbol.SymbolPresentation()) presentation->EnableRenderers(true);
}

}  // namespace

Symbol* ReelStripBufferGenerator::GenerateBuffer() {
    const std::vector<std::string>& strip = _reel.ReelStrip();
    const std::uint32_t index = _reel.ReelStripLocation().CurrentIndex();
    if (index >= strip.size())
        Engine::LogError("Reel Index is out of bounds: " + std::to_string(index) + "/" +
                         std::to_string(strip.size()));

    Symbol* symbol = GetSymbol(strip[index % strip.size()]);
    symbol->Host().place.position = EntranceOf(_reel);
    symbol->SetReelWindowIndex(_reel.SpinDirection() == SpinDirection::Up ? _reel.TotalSymbolCount() - 1 : 0);
    symbol->SetReelStripStopIndex(index);
    symbol->SetParentReel(&_reel);
    Place(*symbol, _reel);
    BufferGenerated(symbol);
    return symbol;
}

Symbol* ReelStripBufferGenerator::GenerateSymbolForReel(const std::string& symbolName, std::uint32_t) {
    Symbol* symbol = GetSymbol(symbolName);
    Place(*symbol, _reel);
    return symbol;
}

// ---- Which symbol ----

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

// The result comes in with its lowest row first.
const std::string* ReelStripBufferGenerator::ReplacementOfLandingRow() const {
    if (_symbolReplacements.empty() || !_reel.HasSpliced()) return nullptr;
    const std::int32_t rows = std::int32_t(_reel.SymbolHeight());
    const std::int32_t row = rows - _reel.SpinMotion().SplicedSymbolsCount();
    if (row < 0 || row >= rows) return nullptr;
    const auto* replacement = _symbolReplacements.Find(std::to_string(row));
    return replacement && *replacement ? &**replacement : nullptr;
}

Symbol* SymbolOverrideBufferGenerator::GetSymbol(const std::string&) {
    Symbol* symbol = _owner.SymbolPool().GetSymbol(SymbolName);
    symbol->Host().SetActive(true);
    return symbol;
}

}  // namespace Slots
