/*
 * Declares the Google Play variant of the store logic in AbstractIAPStore. Its overrides turn the
 * plugin's text into products, transactions, restore pages and exceptions, and finish purchases
 * once a receipt is there for them.
 */
#pragma once

#include "game/store/purchase/stores/AbstractIAPStore.h"

namespace Slots {

// Declared only, since references to it are enough here; code that includes this header need not
// see the JSON formats.
struct AndroidPurchaseData;

// Google Play. Its purchases are signed, and are consumed by their tokens.
class GoogleAndroidIAPStore : public AbstractIAPStore {
public:
    // These are the response codes of Google Play Billing, so their values have to stay as they
    // are.
    static constexpr int BILLING_RESPONSE_RESULT_OK = 0, BILLING_RESPONSE_RESULT_USER_CANCELED = 1,
                         BILLING_RESPONSE_RESULT_SERVICE_UNAVAILABLE = 2,
                         BILLING_RESPONSE_RESULT_BILLING_UNAVAILABLE = 3,
                         BILLING_RESPONSE_RESULT_ITEM_UNAVAILABLE = 4,
                         BILLING_RESPONSE_RESULT_DEVELOPER_ERROR = 5, BILLING_RESPONSE_RESULT_ERROR = 6,
                         BILLING_RESPONSE_RESULT_ITEM_ALREADY_OWNED = 7,
                         BILLING_RESPONSE_RESULT_ITEM_NOT_OWNED = 8;

    using AbstractIAPStore::AbstractIAPStore;
    explicit GoogleAndroidIAPStore(const std::string& base64);  // the store's public key

    void FinishTransactions(const PurchaseReceipt& receipt) override;

    ProductList ParseProducts(const std::string& json) override;
    std::shared_ptr<StoreTransaction> ParsePurchaseResult(const std::string& json) override;
    RestorePurchasesResult ParseRestorePurchasesResult(const std::string& json) override;
    std::exception_ptr ParsePurchaseError(const std::string& text) override;

private:
    // The receipt comes as raw text beside its parsed form, because a signature holds only for the
    // exact text that was signed.
    static std::shared_ptr<StoreTransaction> TransactionOf(const AndroidPurchaseData& data,
                                                           const std::string& receipt,
                                                           const std::string& signature,
                                                           const std::string& customData);
};

}  // namespace Slots
