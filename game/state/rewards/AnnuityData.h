#pragma once

#include <cstdint>
#include <memory>
#include <string>

#include "engine/object/Clock.h"

namespace Slots {

// An annuity is bought once and then pays coins every day. This is the player's own.
struct CurrentAnnuityData {
    std::int64_t GetDailyCoinRewardWithLeagueBonus() const;

    Engine::Instant nextCollectTime;
    std::int32_t remainingDays = 0;
    std::int64_t dailyCoinReward = 0;
    std::string transactionId;
};

// An annuity that can be bought.
struct AnnuityPurchaseData {
    std::int64_t GetRewardWithLeagueBonus() const;  // the daily coins

    std::int64_t dailyCoinReward = 0;
    std::string productShortCode;
    std::int32_t totalDays = 0;
    std::int64_t baseInitialCoinReward = 0, initialCoinReward = 0, baseDailyCoinReward = 0;
};

struct AnnuityDataContainer {
    std::shared_ptr<CurrentAnnuityData> currentAnnuityData;  // null if the player has none
    std::shared_ptr<AnnuityPurchaseData> annuityPurchaseData;
};

}  // namespace Slots
