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

// Chooses and creates the symbols that enter a reel.
class IReelBufferGenerator : public Engine::Object {
public:
    // Symbol names by the index of the visible row, such as {"0": "WILD"}.
    using SymbolReplacements = RecordMap<std::optional<std::string>>;

    Engine::Event<Symbol*> BufferGenerated;

    virtual IReel& Reel() const = 0;

    // Creates the symbol at the reel's current position on the strip, and places it one row beyond the symbol
    // that entered before.
    virtual Symbol* GenerateBuffer() = 0;
    // The distance by which the reel had scrolled past its rows when the last symbol was created.
    virtual Engine::Vector InstantiateOffset() const = 0;
    // Creates a symbol for a window that is set independently of the strip. Called for the lowest row first.
    virtual Symbol* GenerateSymbolForReel(const std::string& symbolName, std::uint32_t reelWindowIndex) = 0;

    // Symbols that replace those of the result, until the reel is at rest.
    virtual void SetSymbolReplacements(SymbolReplacements symbolReplacements) = 0;
    virtual const std::string* ReplacementOf(std::uint32_t row) const = 0;  // may be null
    // Returns false if a feature replaces the symbols in its own way.
    virtual bool SymbolReplacementsWillReplace() const = 0;
    virtual void SetSymbolReplacementsWillReplace(bool replace) = 0;
    virtual void CleanUp() = 0;

    virtual void ReelStripChanged(const std::vector<std::string>& reelStrip) = 0;

    // True for generators that lay a large symbol over a run of equal ones. Their reels are filled from
    // below, and land in such a way that no run is cut.
    virtual bool MakesLargeSymbols() const { return false; }
    // Returns how many cells of a large symbol have come in so far, or 0 if none is incomplete.
    virtual std::int32_t LargeSymbolCounter() const { return 0; }
};

}  // namespace Slots
