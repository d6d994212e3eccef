#pragma once

#include <atomic>
#include <functional>
#include <memory>

#include "game/store/IIAPStoreManager.h"
#include "game/store/purchase/PurchaseContracts.h"

namespace Slots {

// Takes a purchase through its steps, always in this order: the app store reports it, the backend checks and
// credits it, the app store consumes it, and the caller gets the receipt. If the app store's report is lost,
// the purchase is found in the app store's list of held purchases. If a later step fails, that list is read
// at the next start, and the purchase is completed without a caller. After a failed purchase, each
// `FetchProducts` reads the list, too, until nothing is left of it.
class IAPStoreManager : public IIAPStoreManager, public std::enable_shared_from_this<IAPStoreManager> {
public:
    // `creditedUnawaited` is called on the main thread for each purchase that was credited without a caller.
    IAPStoreManager(std::shared_ptr<IIAPStore> store, std::shared_ptr<IIAPCatalog> catalog,
                    std::shared_ptr<IIAPReceiptValidator> receiptValidator,
                    CreditedListener creditedUnawaited = {});

    Engine::Task<ProductList> FetchProducts() override;
    ReceiptTask InitiatePurchase(std::shared_ptr<Product> product) override;
    bool MayHoldPaidPurchase() const override { return _mayHoldPaidPurchase; }

    void Internal_OnProductsRetrievedSucceeded(const std::string& json) override;
    void Internal_OnProductsRetrievedFailed(const std::string& json) override;
    void Internal_OnPurchaseSucceeded(const std::string& json) override;
    void Internal_OnPurchaseFailed(const std::string& json) override;
    void Internal_OnRestorePurchasesSucceeded(const std::string& json) override;
    void Internal_OnRestorePurchasesFailed(const std::string& json) override;

private:
    TransactionTask OrHeldPurchase(const TransactionTask& purchase, const std::string& id);
    ReceiptTask Validate(const std::shared_ptr<StoreTransaction>& transaction);
    ReceiptTask ValidateAndFinish(const std::shared_ptr<StoreTransaction>& transaction);
    Engine::AggregateError::Errors FinishRefused(const Engine::AggregateError& failure);
    static bool ShouldFinishTransaction(const Engine::AggregateError& failure);
    void FinishCredited(const PurchaseReceipt& receipt);

    void ProcessDetachedPurchase(const std::string& json);
    void ProcessDetachedPage(const std::string& json);
    void RestoreAgain();
    void HandleRestorePurchasesResult(const StoreTransactions& transactions);
    Engine::Task<> ProcessRestoredTransaction(const std::shared_ptr<StoreTransaction>& transaction);
    void FinishRestored(const StoreTransaction& transaction, const PurchaseReceipt& receipt);
    void TellCredited(const std::shared_ptr<PurchaseReceipt>& receipt) const;

    const std::shared_ptr<IIAPStore> _store;
    const std::shared_ptr<IIAPCatalog> _catalog;
    const std::shared_ptr<IIAPReceiptValidator> _receiptValidator;
    const CreditedListener _creditedUnawaited;
    std::atomic<bool> _mayHoldPaidPurchase = false;
};

}  // namespace Slots
