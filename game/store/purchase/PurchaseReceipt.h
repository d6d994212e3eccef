#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <string>
#include <vector>

namespace Slots {

struct Product;

// A purchase as reported by an app store. Anybody who has its receipt or token could claim the purchase, so
// logs and error texts contain only the `TransactionId`.
struct StoreTransaction {
    virtual ~StoreTransaction() = default;

    // The game's own id of the purchase, unlike `TransactionId`, which is the app store's.
    std::string KVNTransactionId;
    std::shared_ptr<Slots::Product> Product;
    std::string TransactionId;
    std::string Receipt;  // unchanged, as the app store sent it
};

struct GoogleStoreTransaction : StoreTransaction {
    std::string PurchaseToken;  // needed to consume the purchase
    std::string Signature;      // the app store's signature of the receipt
};

struct PurchaseUserData {
    std::string UserId, Marketplace;
};

struct ZaviruStoreTransaction : StoreTransaction {
    std::string PurchaseToken;
    std::optional<PurchaseUserData> UserData;
};

// A page of the purchases that an app store still holds.
struct RestorePurchasesResult {
    std::vector<std::shared_ptr<StoreTransaction>> transactions;
    bool hasMore = false;
    std::string continuationToken;
};

struct PurchasedItemDetail {
    std::string ShortCode;
    std::optional<std::int64_t> Quantity;
};

// A purchase that the backend has checked and credited.
struct PurchaseReceipt {
    std::optional<std::int64_t> CoinsAwarded() const;  // empty if the backend's answer does not say

    std::shared_ptr<Slots::StoreTransaction> StoreTransaction;
    std::vector<PurchasedItemDetail> PurchasedItems;
    std::string CustomData;  // the backend's custom data of the product
    std::vector<std::string> TransactionIds;
    bool isSandbox = false;  // bought in the app store's test environment
};

}  // namespace Slots
