/*
 * Names the JSON fields of each store answer, which lets the stores read whole answers into plain
 * structs, and finds the custom data of one purchase among that of several.
 */
#include "game/store/purchase/stores/StoreAnswers.h"

#include <boost/json.hpp>

#include "game/core/json/RecordType.h"

namespace Slots {

RECORD(AndroidSku, (),
       (productId, type, price, price_currency_code, price_amount_micros, title, description));
RECORD(AndroidPurchaseResponse, (), (receipt, customData, dataSignature));
RECORD(AndroidPurchaseData, (),
       (orderId, packageName, productId, purchaseTime, purchaseToken, developerPayload));
RECORD(AndroidPurchasesResponse, (), (items, signatures, customData, continuationToken));

RECORD(ZaviruUserData, (), (userId, marketplace));
RECORD(ZaviruProduct, (), (sku, productType, description, price, smallIconUrl, title, coinsRewardAmount));
RECORD(ZaviruProductsResponse, (), (userData, products));
RECORD(ZaviruReceipt, (), (receiptId, sku, productType, purchaseDate, endDate, purchaseToken));
// The receipt is listed as a base, so its fields are declared once and shared with the restore
// answer.
RECORD(ZaviruPurchaseResponse, (ZaviruReceipt), (requestId, userData, customData));
RECORD(ZaviruPurchasesResponse, (), (receipts, userData, customData, hasMore));

// Text comes back without quotes and other values as JSON: "abc" gives abc, while {"a":1} gives
// {"a":1}. The first entry with the name wins.
std::string FindCustomData(const RecordedCustomData& recorded, const std::string& name) {
    if (!recorded) return {};
    for (const auto& [key, value] : recorded->Entries())
        if (key == name)
            return value.is_string() ? std::string(value.get_string()) : boost::json::serialize(value);
    return {};
}

}  // namespace Slots
