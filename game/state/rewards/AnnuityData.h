#pragma once

#include <cstdint>
#include <memory>
#include <string>

#include "engine/object/Clock.h"

namespace Slots {

// Coins for every day, bought once. This is the one that the player has.
struct CurrentAnnuityData {
    std::int64_t GetDailyCoinRewardWithLeagueBonus() const;

    Engine::Instant nextCollectTime;
    std::int32_t remainingDays = 0;
    std::int64_t dailyCoinReward = 0;
    std::string transactionId;
};

// The one that is on offer.
struct AnnuityPurchaseData {
    std::int64_t GetRewardWithLeagueBonus() const;  // daily

    std::int64_t dailyCoinReward = 0;
    std::string productShortCode;
    std::int32_t totalDays = 0;
    std::int64_t baseInitialCoinReward = 0, initialCoinReward = 0, baseDailyCoinReward = 0;
};

struct AnnuityDataContainer {
    std::shared_ptr<CurrentAnnuityData> currentAnnuityData;  // none: the player has none
    std::shared_ptr<AnnuityPurchaseData> annuityPurchaseData;
};

}  // namespace Slots
