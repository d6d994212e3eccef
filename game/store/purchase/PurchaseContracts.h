#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "engine/tasks/Task.h"
#include "game/state/store/Product.h"
#include "game/store/purchase/PurchaseReceipt.h"

// The three parts of a purchase: the catalogue knows the products, the store takes the money, and the
// validator checks the receipt.
namespace Slots {

using ProductDefinitions = std::vector<std::shared_ptr<ProductDefinition>>;
using ProductList = std::vector<std::shared_ptr<Product>>;
using StoreTransactions = std::vector<std::shared_ptr<StoreTransaction>>;
using TransactionTask = Engine::Task<std::shared_ptr<StoreTransaction>>;
using ReceiptTask = Engine::Task<std::shared_ptr<PurchaseReceipt>>;
using CreditedListener = std::function<void(const std::shared_ptr<PurchaseReceipt>& receipt)>;

class IIAPCatalog {
public:
    virtual ~IIAPCatalog() = default;

    virtual Engine::Task<ProductDefinitions> RetrieveListOfProducts() = 0;
};

class IIAPStore {
public:
    virtual ~IIAPStore() = default;

    virtual Engine::Task<ProductList> RetrieveProductsTask(const ProductDefinitions& definitions) = 0;
    virtual TransactionTask Purchase(std::shared_ptr<Product> product,
                                     const std::string& kvnTransactionId) = 0;
    // Returns the purchases that are not consumed yet.
    virtual Engine::Task<StoreTransactions> RestorePurchases() = 0;
    virtual void FinishTransactions(const PurchaseReceipt& receipt) = 0;  // consumes the purchase

    // Called with the app store's answers. Answers about purchases throw
    // `CouldNotRetrieveCompletionSourceException` if no caller waits for them.
    virtual void OnProductsRetrievedSucceeded(const std::string& json) = 0;
    virtual void OnProductsRetrievedFailed(const std::string& json) = 0;
    virtual void OnPurchaseSucceeded(const std::string& json) = 0;
    virtual void OnPurchaseFailed(const std::string& json) = 0;
    virtual void OnRestorePurchasesSucceeded(const std::string& json) = 0;
    virtual void OnRestorePurchasesFailed(const std::string& json) = 0;

    // For purchases that no caller waits for.
    virtual std::shared_ptr<StoreTransaction> ParsePurchaseResult(const std::string& json) = 0;
    virtual RestorePurchasesResult ParseRestorePurchasesResult(const std::string& json) = 0;
    virtual void ContinueRestoringPurchases(const std::string& continuationToken) = 0;
};

class IIAPReceiptValidator {
public:
    virtual ~IIAPReceiptValidator() = default;

    // The task fails with a `BaseReceiptValidationException`, whose class decides whether the purchase is
    // consumed. Throws at once if the transaction cannot be used at all.
    virtual ReceiptTask ValidateReceiptTask(std::shared_ptr<StoreTransaction> storeTransaction) = 0;
};

}  // namespace Slots
