#pragma once

#include <cstdint>
#include <string>
#include <vector>

namespace Slots {

// One of a machine's jackpots that belong to the player alone: for which bets it can be won, and how it
// grows.
struct PersonalProgJackpotTier {
    int GetJackpotIndex() const;  // 0 for "Minor", 1 for "Major", 2 for "Grand"; -1 for another name
    bool Qualifies(std::int32_t betIndex) const { return betIndex >= minBetIndex && betIndex <= maxBetIndex; }

    // Values for a bet on the current machine, implemented in PersonalProgJackpotTierRunningMachine.cpp.
    float CoinsPerSecond(std::uint32_t betIndex) const;
    std::int64_t MinCoinValue(std::uint32_t betIndex) const;
    std::int64_t MaxCoinValue(std::uint32_t betIndex) const;

    std::string name;  // "Minor", "Major" or "Grand"
    bool enabled = false;
    std::int32_t minMult = 0, maxMult = 0;  // lowest and highest value, as multiples of the bet
    float percentInc = 0;                   // growth per second, in percent of the range
    std::int32_t minBetIndex = 0, maxBetIndex = 0;
    std::string scope;  // "global" if all players share it
    std::string accUnit;
    std::string accRate;                     // "perSecond" or "perSpin"
    std::int32_t coinInc = 0;                // coins per second; if 0, `percentInc` counts
    std::vector<std::int32_t> coinIncArray;  // coins per spin, for each bet
    std::int32_t min = 0, max = 0;           // lowest and highest value, if the multiples are not used
};

}  // namespace Slots
