#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "game/reels/BaseMachineConfig.h"

namespace Slots {

// Replaces a symbol on strips and in results by another one, which is shown instead.
struct SymbolMap {
    SymbolMap() = default;
    SymbolMap(std::string argStartingSymbol, std::string argReplacingSymbol);
    void RefreshName();

    std::string name;  // only for people: "PIC1 -> WILD"
    std::string StartingSymbol;
    std::string ReplacingSymbol;
};
BOOST_DESCRIBE_STRUCT(SymbolMap, (), (name, StartingSymbol, ReplacingSymbol))

class SymbolMapCollection : public BaseMachineConfig {
public:
    SymbolMapCollection() = default;
    explicit SymbolMapCollection(std::vector<SymbolMap> maps) : _symbolMaps(std::move(maps)) {}

    const std::vector<SymbolMap>& SymbolMaps() const { return _symbolMaps; }
    // Returns the replacement in the first matching map, or null.
    const std::string* GetMappingForSymbol(std::string_view symbolName) const;

private:
    std::vector<SymbolMap> _symbolMaps;

    AUTHORED(SymbolMapCollection, _symbolMaps)
};

}  // namespace Slots
