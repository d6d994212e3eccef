#pragma once

#include <cstdint>
#include <vector>

#include "game/reels/BaseMachineConfig.h"

// The records with which a feature is told to show symbols that are several reels wide.
namespace Slots {

class LargeSymbolSwapFeatureConfig : public BaseMachineConfig {
public:
    float SymbolWidth() const { return _symbolWidth; }    // in reels
    float SymbolHeight() const { return _symbolHeight; }  // in rows
    const std::vector<std::int32_t>& LockedReelIndices() const { return _lockedReelIndices; }

private:
    float _symbolWidth = 0;
    float _symbolHeight = 0;
    std::vector<std::int32_t> _lockedReelIndices;  // do not spin while the feature is active

    AUTHORED(LargeSymbolSwapFeatureConfig, _symbolWidth, _symbolHeight, _lockedReelIndices)
};

// The places for the large symbols.
struct LargeSymbolSwapMessage {
    std::vector<std::uint32_t> reelIndex;  // the middle reel of each large symbol
    std::int32_t symbolWidth = 0;          // how many reels a large symbol covers
};

namespace LargeSymbolSwapStubUtilities {

// One symbol in the middle of five reels.
inline LargeSymbolSwapMessage BuildLargeSymbolSwapMessage() { return {{2}, 3}; }

}  // namespace LargeSymbolSwapStubUtilities
}  // namespace Slots
