/*
 * Describes the annuity records for JSON and works out the daily coins with the league's store
 * bonus. The bonus is computed anew on each call and never written back, so `dailyCoinReward`
 * stays the plain amount and the bonus cannot add up.
 */
#include "game/state/rewards/AnnuityData.h"

#include "game/core/json/RecordType.h"
#include "game/state/social/LeagueConfig.h"

namespace Slots {

RECORD(CurrentAnnuityData, (), (nextCollectTime, remainingDays, dailyCoinReward, transactionId));
RECORD(AnnuityPurchaseData, (),
       (dailyCoinReward, productShortCode, totalDays, baseInitialCoinReward, initialCoinReward,
        baseDailyCoinReward));
RECORD(AnnuityDataContainer, (), (currentAnnuityData, annuityPurchaseData));

std::int64_t CurrentAnnuityData::GetDailyCoinRewardWithLeagueBonus() const {
    return WithLeagueBonus(dailyCoinReward, LeagueBenefitType::STORE_BONUS);
}
std::int64_t AnnuityPurchaseData::GetRewardWithLeagueBonus() const {
    return WithLeagueBonus(dailyCoinReward, LeagueBenefitType::STORE_BONUS);
}

}  // namespace Slots
