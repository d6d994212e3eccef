#pragma once

#include <cstdint>
#include <string>
#include <vector>

namespace Slots {

// One of a machine's personal jackpots: for which bets it can be won, and how it grows.
struct PersonalProgJackpotTier {
    int GetJackpotIndex() const;  // from "Minor", 0, to "Grand", 2; -1 for another name
    bool Qualifies(std::int32_t betIndex) const { return betIndex >= minBetIndex && betIndex <= maxBetIndex; }

    // At that bet of the machine that is played: PersonalProgJackpotTierRunningMachine.cpp.
    float CoinsPerSecond(std::uint32_t betIndex) const;
    std::int64_t MinCoinValue(std::uint32_t betIndex) const;
    std::int64_t MaxCoinValue(std::uint32_t betIndex) const;

    std::string name;  // "Minor", "Major" or "Grand"
    bool enabled = false;
    std::int32_t minMult = 0, maxMult = 0;  // its bounds as multiples of the bet
    float percentInc = 0;                   // its growth in a second, in percent of the way
    std::int32_t minBetIndex = 0, maxBetIndex = 0;
    std::string scope;  // "global": all players share it
    std::string accUnit;
    std::string accRate;                     // "perSecond" or "perSpin"
    std::int32_t coinInc = 0;                // coins a second; 0: as `percentInc` says
    std::vector<std::int32_t> coinIncArray;  // coins a spin, by bet
    std::int32_t min = 0, max = 0;           // its bounds where the multiples do not count
};

}  // namespace Slots
