#pragma once

#include <cstdint>
#include <string>
#include <vector>

namespace Slots {

// Results that a developer forces on the free spins of a test spin.
struct DebugConfig {
    std::uint32_t FreeSpinsLimit = 0;
    std::vector<std::vector<std::int32_t>> FreeSpinStops;  // indexed by free spin, then by reel
    std::string FreeSpinReelSetName;
};

}  // namespace Slots
