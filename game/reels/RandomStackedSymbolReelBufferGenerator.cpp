/*
 * Chooses the symbol to show for each strip name. StackedName remembers the symbol drawn for the
 * current run, so the result depends on the order of calls: names must be passed in the order in
 * which the symbols enter. A symbol map goes before a replacement for the landing row, and that
 * goes before the stack.
 */
#include "game/reels/RandomStackedSymbolReelBufferGenerator.h"

#include "engine/object/Clock.h"
#include "game/reels/BufferGenerators.h"
#include "game/spin_service/model/WeightedValues.h"

namespace Slots {

static const NamesBufferGenerator<RandomStackedSymbolReelBufferGenerator> randomStacksName(
    "RandomStackedSymbolReelBufferGenerator");

void RandomStackedSymbolReelBufferGenerator::Initialize(Pool argWeightedIdentifiers,
                                                        std::string argSymbolToReplace) {
    _stackSymbolPool = std::move(argWeightedIdentifiers);
    _symbolToReplace = std::move(argSymbolToReplace);
}

std::string RandomStackedSymbolReelBufferGenerator::GetActualSymbolName(const std::string& symbolName) {
    // Called even if the name is not used, because it keeps track of the current run.
    const std::string stacked = StackedName(symbolName);
    if (!_symbolMap.empty() && _symbolMap.front().StartingSymbol == symbolName)
        return _symbolMap.front().ReplacingSymbol;  // this generator uses only the first map
    const std::string* replacement = ReplacementOfLandingRow();
    return replacement ? *replacement : stacked;
}

std::string RandomStackedSymbolReelBufferGenerator::StackedName(const std::string& symbolName) {
    if (symbolName != _symbolToReplace || _stackSymbolPool.empty()) {
        // Any other name ends the run. With X to be replaced, the strip X, X, B, X draws once for
        // the first two and again for the last.
        _currentStackSymbol.clear();
        return symbolName;
    }
    if (_currentStackSymbol.empty()) {
        const int drawn = Engine::RandomInteger(0, int(_stackSymbolPool.size()));
        // An entry without a value leaves the strip's own symbol.
        _currentStackSymbol = _stackSymbolPool[std::size_t(drawn)]->Value.value_or(symbolName);
    }
    return _currentStackSymbol;
}

}  // namespace Slots
