#pragma once

#include <cstdint>
#include <string>

namespace Slots {

// The personal jackpots of a machine after a spin. What is empty has not changed.
struct ProgressiveInfo {
    std::string TierName;
    std::string Major_coin, Minor_coin;  // coins
    std::string Grand;                   // the time from which it counts
};

// A personal jackpot that a spin has won.
struct SpinResultProgressiveJackpot {
    std::string TierName;  // "Grand", "Major" or "Minor"
    std::uint64_t Reward = 0;
};

}  // namespace Slots
