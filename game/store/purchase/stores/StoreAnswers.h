#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

#include <boost/json/value.hpp>

#include "game/core/json/RecordMap.h"

// The answers of the app stores' plugins, each in the format of its store.
namespace Slots {

// The custom data of several purchases, by the key that the app store uses.
using RecordedCustomData = std::optional<RecordMap<boost::json::value>>;

std::string FindCustomData(const RecordedCustomData& recorded,
                           const std::string& name);  // empty if there is no such data

// ---- Google Play ----

struct AndroidSku {
    std::string productId, type, price, price_currency_code;
    boost::json::value price_amount_micros;  // a number or its text
    std::string title, description;
};

struct AndroidPurchaseResponse {
    std::string receipt, customData, dataSignature;
};

struct AndroidPurchaseData {  // the parsed text of a receipt
    std::string orderId, packageName, productId;
    boost::json::value purchaseTime;
    std::string purchaseToken, developerPayload;
};

struct AndroidPurchasesResponse {
    std::vector<std::string> items, signatures;
    RecordedCustomData customData;  // keyed by developer payload
    std::optional<std::string> continuationToken;
};

// ---- Zaviru Appstore ----

struct ZaviruUserData {
    std::string userId, marketplace;
};

struct ZaviruProduct {
    std::string sku, productType, description, price, smallIconUrl, title;
    std::int32_t coinsRewardAmount = 0;
};

struct ZaviruProductsResponse {
    ZaviruUserData userData;
    RecordMap<ZaviruProduct> products;
};

struct ZaviruReceipt {
    std::string receiptId, sku, productType, purchaseDate, endDate, purchaseToken;
};

struct ZaviruPurchaseResponse : ZaviruReceipt {
    std::string requestId;
    ZaviruUserData userData;
    std::string customData;
};

struct ZaviruPurchasesResponse {
    std::vector<ZaviruReceipt> receipts;
    ZaviruUserData userData;
    RecordedCustomData customData;  // keyed by receipt id
    bool hasMore = false;
};

}  // namespace Slots
