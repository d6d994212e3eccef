#pragma once

#include <cstdint>

namespace Slots {

// The progress and the wins of free spins, as the machine's view shows them after each spin.
struct FreeSpinBonusState {
    std::uint32_t FreeSpinsRemaining = 0;  // spins that have not started yet
    std::uint32_t TotalFreeSpins = 0;
    std::uint64_t TotalReward = 0;  // includes the win of the spin that triggered the free spins
    std::uint64_t LastReward = 0;   // win of the last spin alone
    bool AllReelsMatch = false;     // a line of the last spin goes over all reels
    std::uint32_t PaylineResultCount = 0;
    float CurrentMultiplier = 0;  // 0 if no multiplier is shown
};

}  // namespace Slots
