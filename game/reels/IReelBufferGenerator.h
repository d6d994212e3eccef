#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

#include "engine/object/Event.h"
#include "engine/object/Vector.h"
#include "game/core/json/RecordMap.h"

namespace Slots {

class IReel;
class Symbol;

// Brings the symbols that enter a reel.
class IReelBufferGenerator : public Engine::Object {
public:
    using SymbolReplacements = RecordMap<std::optional<std::string>>;  // names by visible row: {"0": "WILD"}

    Engine::Event<Symbol*> BufferGenerated;

    virtual IReel& Reel() const = 0;

    // The symbol at the strip position of the reel, one row beyond the one that has entered before it.
    virtual Symbol* GenerateBuffer() = 0;
    virtual Engine::Vector InstantiateOffset() const = 0;  // how far the reel had scrolled past its rows then
    // For a window that is set whatever the strip says. The lowest row comes first.
    virtual Symbol* GenerateSymbolForReel(const std::string& symbolName, std::uint32_t reelWindowIndex) = 0;

    // What is shown instead of the result's own symbols, until the reel is at rest.
    virtual void SetSymbolReplacements(SymbolReplacements symbolReplacements) = 0;
    virtual bool SymbolReplacementsWillReplace() const = 0;  // false: a feature does it in its own way
    virtual void SetSymbolReplacementsWillReplace(bool replace) = 0;
    virtual void CleanUp() = 0;

    virtual void ReelStripChanged(const std::vector<std::string>& reelStrip) = 0;

    // Some lay one large symbol over a run of equal ones. Their reels are filled from below, and land so that
    // no run is cut.
    virtual bool MakesLargeSymbols() const { return false; }
    virtual std::int32_t LargeSymbolCounter() const { return 0; }  // cells of one that is half-way in, or 0
};

}  // namespace Slots
