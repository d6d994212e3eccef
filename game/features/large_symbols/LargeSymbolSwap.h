#pragma once

#include <cstdint>
#include <vector>

#include "game/reels/BaseMachineConfig.h"

// How a feature shows symbols that are several reels wide.
namespace Slots {

class LargeSymbolSwapFeatureConfig : public BaseMachineConfig {
public:
    float SymbolWidth() const { return _symbolWidth; }    // reels
    float SymbolHeight() const { return _symbolHeight; }  // rows
    const std::vector<std::int32_t>& LockedReelIndices() const { return _lockedReelIndices; }

private:
    float _symbolWidth = 0;
    float _symbolHeight = 0;
    std::vector<std::int32_t> _lockedReelIndices;  // they stand still as long as it is active

    AUTHORED(LargeSymbolSwapFeatureConfig, _symbolWidth, _symbolHeight, _lockedReelIndices)
};

// Where the feature is to show them.
struct LargeSymbolSwapMessage {
    std::vector<std::uint32_t> reelIndex;  // the middle reel of each
    std::int32_t symbolWidth = 0;          // reels that one of them covers
};

namespace LargeSymbolSwapStubUtilities {

inline LargeSymbolSwapMessage BuildLargeSymbolSwapMessage() {
    return {{2}, 3};
}  // one, in the middle of five

}  // namespace LargeSymbolSwapStubUtilities
}  // namespace Slots
