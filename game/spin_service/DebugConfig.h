#pragma once

#include <cstdint>
#include <string>
#include <vector>

namespace Slots {

// What a developer forces on the free spins of a test spin.
struct DebugConfig {
    std::uint32_t FreeSpinsLimit = 0;
    std::vector<std::vector<std::int32_t>> FreeSpinStops;  // by free spin, then by reel
    std::string FreeSpinReelSetName;
};

}  // namespace Slots
