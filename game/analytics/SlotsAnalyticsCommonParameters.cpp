/*
 * Adds groups of parameters to an existing report and returns the same report, so that calls can
 * be chained. The common group reads the game state and the player's state at the time of the
 * call. The groups for real-world rewards build on each other: the item's calls the category's,
 * which calls the store's. Call just the most specific one, because a repeated name throws.
 */
#include "game/analytics/SlotsAnalyticsCommonParameters.h"

#include "game/analytics/IAPAction.h"
#include "game/state/GameState.h"
#include "game/state/player/SlotsGSPlayerState.h"
#include "game/state/rewards/RealWorldRewards.h"
#include "game/state/rewards/RewardTiles.h"
#include "game/state/social/LeagueConfig.h"
#include "game/state/social/LeagueRecords.h"
#include "game/state/store/StoreProduct.h"

// The parameters that don't need a machine. Those about a spin and about the player are in
// platform_services/analytics.
namespace Slots::SlotsAnalyticsCommonParameters {

AnalyticsEvent& AddCommonParameters(AnalyticsEvent& analyticsEvent) {
    const GameState& state = TheGameState();
    const auto& player = SlotsGSPlayerState::CurPlayerState;
    const auto league = player ? player->LeagueData : nullptr;
    // A missing wallet, league or player gives -1, which can't be mistaken for a balance or a
    // score of 0. The names stay in the report in each case, so its shape doesn't depend on what
    // has loaded.
    analyticsEvent.AddParameter("userLevel", state.Level())
        .AddParameter("userXP", state.XP)
        .AddParameter("coins", state.w ? state.w->GetCoins() : -1)
        .AddParameter("leagueRank", league ? league->LeagueRank : -1)
        .AddParameter("leaguePoints", league ? league->LeaguePoints : -1)
        .AddParameter("leagueType", league ? league->LBShortCode : "")
        .AddParameter("keyBalance", player ? player->Keys : -1)
        .AddParameter("currentLocation", state.CurrentLocation);
    // The machine is the exception: without one, the parameter is left out.
    if (state.HasMachineLoaded()) analyticsEvent.AddParameter("currentMachine", state.GetCurrentTheme());
    return analyticsEvent;
}

// ---- The store ----

AnalyticsEvent& AddIAPParameters(AnalyticsEvent& analyticsEvent, IAPAction iapAction,
                                 IAPEntryPoint entryPoint, const std::string& shortCode,
                                 const IAPStoreItem* storeItem) {
    // Added before the null check, so that a step with an unknown short code is still reported.
    analyticsEvent.AddParameter("shortcode", shortCode)
        .AddParameter("iapAction", iapAction)
        .AddParameter("iapEntryPoint", entryPoint);
    if (!storeItem) return analyticsEvent;

    const std::int64_t coins = storeItem->totalCoinAmount;
    const auto& wallet = TheGameState().w;
    const LeagueConfig* leagues = LeagueConfig::Instance();
    // preeventCoins is worked out from the wallet: with 1500 coins there and a product of 500, it
    // is 1000. Without a league configuration, leagueRankCoinBonus is the product's plain coin
    // amount.
    return analyticsEvent.AddParameter("bundleID", storeItem->ProductID)
        .AddParameter("coinOut", coins)
        .AddParameter("preeventCoins", (wallet ? wallet->GetCoins() : 0) - coins)
        .AddParameter("vipPointsOut", storeItem->VIPPoints)
        .AddParameter("priceNumber", storeItem->PriceNumber)
        .AddParameter("currencyCode", storeItem->PriceCurrencyCode)
        .AddParameter(
            "leagueRankCoinBonus",
            leagues ? leagues->GetLeagueBonusTotalApplied(coins, LeagueBenefitType::STORE_BONUS) : coins);
}

// ---- Real-world rewards ----

AnalyticsEvent& AddRealWorldRewardStoreParamters(AnalyticsEvent& analyticsEvent) {
    const auto& [country, subdivision] = RealWorldRewardUtils::currentLocation;
    // Returns a string by value, since one branch is a literal and the other a reference.
    const auto known = [](const std::string& place) { return place.empty() ? "Unknown" : place; };
    const auto& wallet = TheGameState().w;
    // currentRWB is set here, so a report that uses this group must not add it again; the report
    // on gains sets its own and doesn't use this group.
    return analyticsEvent.AddParameter("currentCountry", known(country))
        .AddParameter("currentProvince", known(subdivision))
        .AddParameter("tapLocation", RealWorldRewardUtils::StoreEntryPoint)
        .AddParameter("currentRWB", wallet ? wallet->GetRuror() : 0);
}

AnalyticsEvent& AddRealWorldRewardCategoryParamters(AnalyticsEvent& analyticsEvent,
                                                    const RewardTileCategoryInformation& category) {
    // Takes only the name from the category, because item reports come through here too and have a
    // placement of their own.
    return AddRealWorldRewardStoreParamters(analyticsEvent).AddParameter("category", category.Name);
}

AnalyticsEvent& AddRealWorldRewardItemParamters(AnalyticsEvent& analyticsEvent,
                                                const RewardTileOfferInformation& item) {
    // The item doesn't own its category. The lock keeps the category alive during the call, and if
    // it is gone already, a default one is reported instead.
    const auto category = item.category.lock();
    // The identifier is sent as text, not as a number.
    return AddRealWorldRewardCategoryParamters(analyticsEvent,
                                               category ? *category : RewardTileCategoryInformation())
        .AddParameter("productPlacement", item.placement)
        .AddParameter("itemName", item.Name)
        .AddParameter("itemID", std::to_string(item.Identifier))
        .AddParameter("price_RWB", item.Cost);
}

}  // namespace Slots::SlotsAnalyticsCommonParameters
