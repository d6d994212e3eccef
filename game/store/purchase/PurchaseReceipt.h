#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <string>
#include <vector>

namespace Slots {

struct Product;

// One purchase, as an app store has reported it.
struct StoreTransaction {
    virtual ~StoreTransaction() = default;

    std::string KVNTransactionId;  // the game's own id of it
    std::shared_ptr<Slots::Product> Product;
    std::string TransactionId;  // the app store's
    std::string Receipt;        // the app store's record, as it came
};

struct GoogleStoreTransaction : StoreTransaction {
    std::string Signature;  // by which the app store vouches for the receipt
};

struct PurchasedItemDetail {
    std::string ShortCode;
    std::optional<std::int64_t> Quantity;
};

// A purchase that the backend has checked and credited.
struct PurchaseReceipt {
    std::shared_ptr<Slots::StoreTransaction> StoreTransaction;
    std::vector<PurchasedItemDetail> PurchasedItems;
    std::string CustomData;  // what the backend says of this kind of product
    std::vector<std::string> TransactionIds;
    bool isSandbox = false;  // bought in the app store's test environment
};

}  // namespace Slots
