#pragma once

#include "game/reels/ReelStripBufferGenerator.h"

namespace Slots {

// Shows the symbols of the strip without the replacements of the result, which a feature applies later. Only
// a "MYSTERY" symbol is told which symbol it will reveal.
class MysterySymbolBufferGenerator : public ReelStripBufferGenerator {
public:
    MysterySymbolBufferGenerator(IReelManagerOwner& owner, IReel& reel)
        : ReelStripBufferGenerator(owner, reel) {}
    static void GiveToAllReels(IReelManagerOwner& owner);

    static inline const std::string kMystery = "MYSTERY";

    Symbol* GetSymbol(const std::string& symbolName) override;
    std::string GetActualSymbolName(const std::string& symbolName) override { return symbolName; }
};

}  // namespace Slots
