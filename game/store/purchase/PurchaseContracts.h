#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/tasks/Task.h"
#include "game/state/store/Product.h"
#include "game/store/purchase/PurchaseReceipt.h"

// The three whom a purchase needs: who knows the products, who takes the money, and who checks the receipt.
namespace Slots {

using ProductDefinitions = std::vector<std::shared_ptr<ProductDefinition>>;
using ProductList = std::vector<std::shared_ptr<Product>>;
using StoreTransactions = std::vector<std::shared_ptr<StoreTransaction>>;
using TransactionTask = Engine::Task<std::shared_ptr<StoreTransaction>>;
using ReceiptTask = Engine::Task<std::shared_ptr<PurchaseReceipt>>;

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
    virtual Engine::Task<StoreTransactions> RestorePurchases() = 0;       // those that are not consumed
    virtual void FinishTransactions(const PurchaseReceipt& receipt) = 0;  // consumes

    // The app store's answers. A purchase's, and a list of purchases, throw
    // `CouldNotRetrieveCompletionSourceException` if nobody waits for them.
    virtual void OnProductsRetrievedSucceeded(const std::string& json) = 0;
    virtual void OnProductsRetrievedFailed(const std::string& json) = 0;
    virtual void OnPurchaseSucceeded(const std::string& json) = 0;
    virtual void OnPurchaseFailed(const std::string& json) = 0;
    virtual void OnRestorePurchasesSucceeded(const std::string& json) = 0;
    virtual void OnRestorePurchasesFailed(const std::string& json) = 0;

    // For those that nobody waits for.
    virtual std::shared_ptr<StoreTransaction> ParsePurchaseResult(const std::string& json) = 0;
    virtual RestorePurchasesResult ParseRestorePurchasesResult(const std::string& json) = 0;
    virtual void ContinueRestoringPurchases(const std::string& continuationToken) = 0;
};

class IIAPReceiptValidator {
public:
    virtual ~IIAPReceiptValidator() = default;

    // Fails with a `BaseReceiptValidationException`, whose kind decides whether the purchase is consumed.
    // Throws for a transaction that it cannot use at all.
    virtual ReceiptTask ValidateReceiptTask(std::shared_ptr<StoreTransaction> storeTransaction) = 0;
};

}  // namespace Slots
