#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <string>
#include <vector>

namespace Slots {

struct Product;

// One purchase, as an app store has reported it. Who has its receipt or token can present it as his own, so
// logs and error texts name it by its `TransactionId` alone.
struct StoreTransaction {
    virtual ~StoreTransaction() = default;

    std::string KVNTransactionId;  // the game's own id of it
    std::shared_ptr<Slots::Product> Product;
    std::string TransactionId;  // the app store's
    std::string Receipt;        // the app store's record, as it came
};

struct GoogleStoreTransaction : StoreTransaction {
    std::string PurchaseToken;  // consumes it
    std::string Signature;      // by which the app store vouches for the receipt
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
    std::optional<std::int64_t> CoinsAwarded() const;  // none: the backend's answer does not say

    std::shared_ptr<Slots::StoreTransaction> StoreTransaction;
    std::vector<PurchasedItemDetail> PurchasedItems;
    std::string CustomData;  // what the backend says of this kind of product
    std::vector<std::string> TransactionIds;
    bool isSandbox = false;  // bought in the app store's test environment
};

}  // namespace Slots
