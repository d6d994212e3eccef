#pragma once

#include <cstdint>
#include <string>

namespace Slots {

// One of the bets that a machine offers. Higher ones earn more experience.
struct BetTier {
    std::int64_t betAmount = 0;
    float boostAmount = 0;  // the experience is multiplied by this
    int boostTier = 0;      // 0 if this bet has no boost
    std::string boostName;
    std::string boostColor;  // "#003A89"
    int unlockLevel = 0;

    std::string BoostAmountString() const;  // "1.5"
};

}  // namespace Slots
