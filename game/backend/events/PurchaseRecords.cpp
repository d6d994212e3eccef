/*
 * Lists the fields of the purchase records for RECORD, so that they can be converted from the
 * backend's data, and reads the expiration date of an offer.
 */
#include "game/backend/events/PurchaseRecords.h"

#include "game/core/json/RecordType.h"
#include "game/core/text/Parse.h"

namespace Slots {

RECORD(GSVIPPointsScriptProduct, (), (vipPoints));
RECORD(GSVavurProductData, (), (shortCode, prevCoins, earnedCoins, VIPPoints));
RECORD(GSVavurReceipt, (), (supplementalInfo));
// premium_spin holds a whole reply of the daily spin, whose type comes from GSDailySpinUtils.h.
RECORD(GSWheelProductData, (), (shortCode, premium_spin, VIPPoints));
RECORD(GSWheelReceipt, (), (supplementalInfo));
RECORD(GSCoinsScriptProduct, (), (coinValue));
RECORD(GSCoinsScriptData, (), (coins, VIPPoints));
RECORD(GSCoinsPropertyProduct, (), (iconIndex, banner, bonus, showBonus, price, expirationDate));
RECORD(GSCoinsPropertyData, (), (BUNDLE_CONFIG));
RECORD(GSHelpshiftResponse, (),
       (totalSessions, installDate, totalPurchaseAmount, vavurBalance, purchaseCount, mostRecentPurchaseDate,
        purchaseTotal, ninetyDayTotal, lastBetAmount, lastMachine, lastSessionDuration));

// The text is parsed anew at each call. The result is empty if it can't be read, so check it
// before use.
std::optional<Engine::Instant> GSCoinsPropertyProduct::GetExpirationDate() const {
    return GameUtils::ParseDateTime(expirationDate);
}

}  // namespace Slots
