/*
 * Looks up which symbol replaces another, by a linear search for an exact name, and builds the
 * label of each pair.
 */
#include "game/reels/symbols/SymbolMapCollection.h"

#include "engine/object/Described.h"

namespace Slots {

DESCRIBED(SymbolMapCollection, BaseMachineConfig);

SymbolMap::SymbolMap(std::string argStartingSymbol, std::string argReplacingSymbol)
    : StartingSymbol(std::move(argStartingSymbol)), ReplacingSymbol(std::move(argReplacingSymbol)) {
    RefreshName();
}

void SymbolMap::RefreshName() {
    const bool isWhole = !StartingSymbol.empty() && !ReplacingSymbol.empty();
    // The label stays empty until both names are set.
    name = isWhole ? StartingSymbol + " -> " + ReplacingSymbol : "";
}

const std::string* SymbolMapCollection::GetMappingForSymbol(std::string_view symbolName) const {
    const auto found = std::ranges::find(_symbolMaps, symbolName, &SymbolMap::StartingSymbol);
    // The pointer leads into _symbolMaps, so it is valid only as long as that list is unchanged.
    return found == _symbolMaps.end() ? nullptr : &found->ReplacingSymbol;
}

}  // namespace Slots
