#pragma once

#include <map>
#include <mutex>
#include <optional>

#include "game/store/purchase/PurchaseContracts.h"

namespace Slots {

// The bridge to an app store's plugin. Every call returns at once; the answers arrive at the `IAPProcessor`.
class IIAPStoreExternals {
public:
    virtual ~IIAPStoreExternals() = default;

    virtual void BridgeRetrieveProducts(const std::vector<std::string>& ids,
                                        const std::vector<ProductType>& productTypes) = 0;
    // Empty for the first page.
    virtual void BridgeRetreivePurchases(const std::string& continuationData) = 0;
    virtual void BridgePurchase(const std::string& productId, const std::string& customData,
                                ProductType productType) = 0;
    virtual void BridgeConfirmPurchase(const std::vector<std::string>& data) = 0;  // has no answer
};

// The base of the real app stores. Their answers don't name the request to which they belong, so there is at
// most one open request of each kind: a second purchase is refused, and a second query shares the answer of
// the first. A request is closed before its result is reported, so that a callback can start the next one.
class AbstractIAPStore : public IIAPStore {
public:
    explicit AbstractIAPStore(std::shared_ptr<IIAPStoreExternals> externals)
        : _externals(std::move(externals)) {}

    // The first call also asks for the purchases that earlier runs have not completed.
    Engine::Task<ProductList> RetrieveProductsTask(const ProductDefinitions& definitions) override;
    TransactionTask Purchase(std::shared_ptr<Product> product, const std::string& kvnTransactionId) override;
    Engine::Task<StoreTransactions> RestorePurchases() override;

    void OnProductsRetrievedSucceeded(const std::string& json) override;
    void OnProductsRetrievedFailed(const std::string& json) override;
    void OnPurchaseSucceeded(const std::string& json) override;
    void OnPurchaseFailed(const std::string& json) override;
    void OnRestorePurchasesSucceeded(const std::string& json) override;
    void OnRestorePurchasesFailed(const std::string& json) override;

    void ContinueRestoringPurchases(const std::string& continuationToken) override;

    virtual std::exception_ptr ParsePurchaseError(const std::string& text) = 0;
    virtual ProductList ParseProducts(const std::string& json) = 0;

    // Data that the app store stores with a purchase, and returns with it.
    static std::string GenerateCustomData(const std::string& kvnTransactionId,
                                          std::shared_ptr<Product> product);

    // Keeps the first definition of each id, and logs the others.
    static ProductDefinitions WithoutCollisions(const ProductDefinitions& definitions);

protected:
    virtual std::string FirstPage() const { return {}; }  // the text that asks the bridge for the first page

    // Fills the transaction from its custom data. Without custom data it gets `kvnTransactionId`, and a
    // product with `definition` only.
    static void ReadCustomData(StoreTransaction& transaction, const std::string& customData,
                               const std::string& kvnTransactionId, ProductDefinition definition);

    const std::shared_ptr<IIAPStoreExternals> _externals;

private:
    template <class T>
    using Pending = std::optional<Engine::CompletionSource<T>>;

    template <class T>
    Pending<T> Take(Pending<T>& pending);
    template <class T>
    void AskBridge(Pending<T>& pending, const std::function<void()>& call);

    std::mutex _mutex;  // never held while the bridge or a caller's continuation runs
    bool RestorePurchasesOnFetchCatalog = true;
    Pending<ProductList> _listOfProductsTaskCompletionSource;
    Pending<std::shared_ptr<StoreTransaction>> _receiptTaskCompletionSource;
    Pending<StoreTransactions> _restorePurchasesTaskCompletionSource;
    ProductDefinitions _cacheOfProductDefinitions;
    StoreTransactions _restoredPurchasesTransactions;  // collected from the pages so far
};

}  // namespace Slots
