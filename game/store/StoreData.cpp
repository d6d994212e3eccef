/*
 * Builds the store's video item from the rules in the global data and, where leagues are unlocked,
 * puts the league's video total in place of the plain reward.
 */
#include "game/store/StoreData.h"

#include "game/social/LeagueConfig.h"
#include "game/social/LeaguesSettings.h"
#include "game/store/V4VCData.h"

namespace Slots {

std::shared_ptr<VideoStoreItem> StoreData::GetVideoStoreItems() const {
    auto item = std::make_shared<VideoStoreItem>();
    const auto rules = GlobalData::Instance()->GetData<V4VCData>(GlobalData::s_Store_NewData_V4VC);
    // Without rules the caller still gets an item, never null, with zero reward, wait and limit.
    if (!rules) return item;
    item->totalCoinAmount = rules->Value;
    item->rechargeSeconds = rules->RechargeSeconds;
    item->videoLimit = rules->VideoLimit;
    const auto settings = LeaguesSettings::Instance();
    const auto* leagues = LeagueConfig::Instance();
    if (leagues && settings && settings->LeagueEnabledAndUnlocked())
        item->totalCoinAmount =
            leagues->GetLeagueBonusTotalApplied(rules->Value, LeagueBenefitType::VIDEO_AD_BONUS);
    return item;
}

}  // namespace Slots
