/*
 * Lists the members of the store's products and their parts, and looks up the league's share among
 * a product's bonuses.
 */
#include "game/state/store/StoreProduct.h"

#include <algorithm>

#include "game/core/json/RecordType.h"

namespace Slots {

RECORD(Bonus, (), (name, percent, amount));
RECORD(Boosters, (),
       (xpMultiplier, leaguePointMultiplier, levelUpRewardMultiplier, lobbyCollectRewardMultiplier));
RECORD(Stamps, (), (earnedStamps, totalStamps));
RECORD(CustomizeProduct, (),
       (assetBundle, cell, background, bundleImage, coinValue, strikethrough, button, booster, stamp, badge,
        banner));
RECORD(StoreProduct, (),
       (shortCode, baseCoinAmount, bonuses, totalCoinAmount, Stamps, Boosters, strikethrough,
        CustomizeProduct, enabled, ItemID, storeCellType, Value, IconIndex, expiratonDate, CoinBonus,
        ShowCoinBonus, CoinValueStrikethrough, VIPPointsStrikethrough, BundleIcon, DealBanner,
        CoinBonusBanner, BeforeProductID, BundleHighlight));

// Takes the amount from the first bonus with the league's name and doesn't add up several. The
// amount is read as stored, not computed from the percentage; without such a bonus it is 0.
std::int64_t StoreProduct::GetLeagueBonus() const {
    const auto bonus = std::ranges::find(bonuses, LEAGUE_BONUS_NAME, &Bonus::name);
    return bonus == bonuses.end() ? 0 : bonus->amount;
}

}  // namespace Slots
