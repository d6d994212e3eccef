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
    // One that the reel has to show, whatever its strip says. The caller places it.
    virtual Symbol* GetSymbol(const std::string& symbolName) = 0;
    // How far the symbols of the reel stood from their rows when the last one entered.
    virtual Engine::Vector3 InstantiateOffset() const = 0;

    // What is shown instead of the result's own symbols, until the reel is at rest.
    virtual void SetSymbolReplacements(SymbolReplacements symbolReplacements) = 0;
    virtual bool SymbolReplacementsWillReplace() const = 0;  // false: a feature does it in its own way
    virtual void SetSymbolReplacementsWillReplace(bool replace) = 0;
    virtual void CleanUp() = 0;

    virtual void ReelStripChanged(const std::vector<std::string>& reelStrip) = 0;

    // Some lay one large symbol over a run of equal ones: then these many of its cells have come in. 0: none
    // is half-way.
    virtual std::int32_t LargeSymbolCounter() const { return 0; }
};

}  // namespace Slots
