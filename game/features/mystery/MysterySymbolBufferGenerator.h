#pragma once

#include "game/reels/ReelStripBufferGenerator.h"

namespace Slots {

// Brings the symbols as the strip has them, whatever the result replaces: a feature does that later. It tells
// a "MYSTERY" what it will reveal.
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
