#pragma once

#include <array>
#include <cstdint>
#include <string>
#include <unordered_map>
#include <vector>

#include "engine/object/Object.h"

namespace Slots {

class IReelManagerOwner;
class Symbol;

// The symbols of a machine that are not on a reel. Reels need dozens of symbols per second, so released
// symbols are used again.
class SymbolPool {
public:
    explicit SymbolPool(IReelManagerOwner& owner);

    // Returns an inactive symbol without a reel, which the caller has to place. If the machine has no symbol
    // of this name, the result is invisible.
    Symbol* GetSymbol(const std::string& symbolName);
    void ReleaseSymbol(Symbol* symbol);  // does nothing if the symbol is in the pool already

    using Cache = std::unordered_map<std::string, std::vector<Engine::Ref<Symbol>>>;
    const Cache& SymbolCache() const { return _symbolCache; }
    // The width and height of all symbols that were loaded so far, in cells.
    using Sizes = std::unordered_map<std::string, std::array<std::int32_t, 2>>;
    const Sizes& CachedSymbolSizes() const { return _cachedSymbolSizes; }

private:
    Symbol* LoadSymbol(const std::string& name);

    IReelManagerOwner& _owner;
    Cache _symbolCache;
    Sizes _cachedSymbolSizes;
};

}  // namespace Slots
