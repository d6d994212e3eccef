#pragma once

#include <cstdint>
#include <string>

namespace Slots {

// The player's jackpots on a machine after a spin. Empty members have not changed.
struct ProgressiveInfo {
    std::string TierName;
    std::string Major_coin, Minor_coin;  // coins
    std::string Grand;                   // the time from which it grows
};

// A jackpot that a spin has won.
struct SpinResultProgressiveJackpot {
    std::string TierName;  // "Grand", "Major" or "Minor"
    std::uint64_t Reward = 0;
};

}  // namespace Slots
