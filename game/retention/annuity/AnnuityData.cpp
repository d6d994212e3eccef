/*
 * Lists the fields of the annuity records, and computes the daily coins including the league's
 * store bonus, for a running annuity as well as for one on offer.
 */
#include "game/retention/annuity/AnnuityData.h"

#include "game/core/json/RecordType.h"
#include "game/social/LeagueConfig.h"
#include "game/social/LeaguesSettings.h"

namespace Slots {
namespace {

// Returns the coins unchanged while the league settings or the configuration are absent, or while
// leagues are disabled or locked, so callers need no check of their own.
std::int64_t WithLeagueBonus(std::int64_t coins) {
    const auto settings = LeaguesSettings::Instance();
    const auto* leagues = LeagueConfig::Instance();
    if (!settings || !leagues || !settings->LeagueEnabledAndUnlocked()) return coins;
    return leagues->GetLeagueBonusTotalApplied(coins, LeagueBenefitType::STORE_BONUS);
}

}  // namespace

RECORD(CurrentAnnuityData, (), (nextCollectTime, remainingDays, dailyCoinReward, transactionId));
RECORD(AnnuityPurchaseData, (),
       (dailyCoinReward, productShortCode, totalDays, baseInitialCoinReward, initialCoinReward,
        baseDailyCoinReward));
RECORD(AnnuityDataContainer, (), (currentAnnuityData, annuityPurchaseData));

std::int64_t CurrentAnnuityData::GetDailyCoinRewardWithLeagueBonus() const {
    return WithLeagueBonus(dailyCoinReward);
}
// The bonus is applied to the daily coins here, too, not to the initial ones.
std::int64_t AnnuityPurchaseData::GetRewardWithLeagueBonus() const {
    return WithLeagueBonus(dailyCoinReward);
}

}  // namespace Slots
