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

// All symbols of a machine that are not on a reel. Each is loaded once and then used again and again, for
// reels take dozens a second.
class SymbolPool {
public:
    explicit SymbolPool(IReelManagerOwner& owner);

    // Switched off, and of no reel: the caller places it. One that the machine has not got is invisible.
    Symbol* GetSymbol(const std::string& symbolName);
    void ReleaseSymbol(Symbol* symbol);  // nothing happens to one that is here already

    using Cache = std::unordered_map<std::string, std::vector<Engine::Ref<Symbol>>>;
    const Cache& SymbolCache() const { return _symbolCache; }
    // The cells that a symbol covers, in width and height, of those that have been loaded.
    using Sizes = std::unordered_map<std::string, std::array<std::int32_t, 2>>;
    const Sizes& CachedSymbolSizes() const { return _cachedSymbolSizes; }

private:
    Symbol* LoadSymbol(const std::string& name);

    IReelManagerOwner& _owner;
    Cache _symbolCache;
    Sizes _cachedSymbolSizes;
};

}  // namespace Slots
