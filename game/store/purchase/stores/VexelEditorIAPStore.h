/*
 * Declares the editor's stand-alone store, which implements IIAPStore directly and so has no
 * bridge and no plugin. Retrieving and purchasing finish at once, and everything about restoring
 * throws.
 */
#pragma once

#include "game/store/purchase/PurchaseContracts.h"

namespace Slots {

// An app store for developers: it has every product, charges nothing, and holds no purchases.
class VexelEditorIAPStore : public IIAPStore {
public:
    Engine::Task<ProductList> RetrieveProductsTask(const ProductDefinitions& definitions) override;
    TransactionTask Purchase(std::shared_ptr<Product> product, const std::string& kvnTransactionId) override;
    // Throws straight from the call, so the caller gets no task that could hold the error.
    Engine::Task<StoreTransactions> RestorePurchases() override { NotImplemented(); }
    void FinishTransactions(const PurchaseReceipt& receipt) override;

    // Nothing here waits for these answers, so a stray one is logged and changes no state.
    void OnProductsRetrievedSucceeded(const std::string&) override {
        Unexpected("OnProductsRetrievedSucceeded");
    }
    void OnProductsRetrievedFailed(const std::string&) override { Unexpected("OnProductsRetrievedFailed"); }
    void OnPurchaseSucceeded(const std::string&) override { Unexpected("OnPurchaseSucceeded"); }
    void OnPurchaseFailed(const std::string&) override { Unexpected("OnPurchaseFailed"); }
    void OnRestorePurchasesSucceeded(const std::string&) override { NotImplemented(); }
    void OnRestorePurchasesFailed(const std::string&) override { NotImplemented(); }

    std::shared_ptr<StoreTransaction> ParsePurchaseResult(const std::string& json) override;
    RestorePurchasesResult ParseRestorePurchasesResult(const std::string&) override { NotImplemented(); }
    void ContinueRestoringPurchases(const std::string&) override { NotImplemented(); }

private:
    static void Unexpected(const std::string& answer);
    // The noreturn mark lets methods with a result consist of this call alone, without a return
    // statement.
    [[noreturn]] static void NotImplemented();
};

}  // namespace Slots
