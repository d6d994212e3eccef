/*
 * Declares the Zaviru variant of the store logic in AbstractIAPStore. It overrides the parsing of
 * the plugin's answers and the finishing of purchases, and adds the marketplace user to what a
 * transaction holds.
 */
#pragma once

#include "game/store/purchase/stores/AbstractIAPStore.h"

namespace Slots {

// References are enough here, so the JSON formats stay out of this header.
struct ZaviruReceipt;
struct ZaviruUserData;

// The Zaviru Appstore. Its purchases belong to a user of a marketplace, and are consumed by their receipt
// ids.
class ZaviruIAPStore : public AbstractIAPStore {
public:
    using AbstractIAPStore::AbstractIAPStore;
    // Makes its own bridge, which creates the plugin if there is none yet.
    ZaviruIAPStore();

    void FinishTransactions(const PurchaseReceipt& receipt) override;

    ProductList ParseProducts(const std::string& json) override;
    std::shared_ptr<StoreTransaction> ParsePurchaseResult(const std::string& json) override;
    RestorePurchasesResult ParseRestorePurchasesResult(const std::string& json) override;
    std::exception_ptr ParsePurchaseError(const std::string& text) override;

    static ProductType ProductTypeFromString(const std::string& text);

private:
    // The bridge takes "true" as a reset, so restoring begins with the first page.
    std::string FirstPage() const override { return "true"; }

    static std::shared_ptr<StoreTransaction> TransactionOf(const ZaviruReceipt& receipt,
                                                           const ZaviruUserData& user,
                                                           const std::string& customData,
                                                           const std::string& answer);
};

}  // namespace Slots
