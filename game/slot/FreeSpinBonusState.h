#pragma once

#include <cstdint>

namespace Slots {

// How far free spins are, and what they have won: what the machine's view shows after each of them.
struct FreeSpinBonusState {
    std::uint32_t FreeSpinsRemaining = 0;  // not yet started
    std::uint32_t TotalFreeSpins = 0;
    std::uint64_t TotalReward = 0;  // with the win of the spin that has won them
    std::uint64_t LastReward = 0;   // of the last spin alone
    bool AllReelsMatch = false;     // a line of it goes over all reels
    std::uint32_t PaylineResultCount = 0;
    float CurrentMultiplier = 0;  // 0: none is shown
};

}  // namespace Slots
