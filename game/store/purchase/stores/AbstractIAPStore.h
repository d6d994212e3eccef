#pragma once

#include <map>
#include <mutex>
#include <optional>

#include "game/store/purchase/PurchaseContracts.h"

namespace Slots {

// The bridge to an app store's plugin. Every call returns at once; the answers come to the `IAPProcessor`.
class IIAPStoreExternals {
public:
    virtual ~IIAPStoreExternals() = default;

    virtual void BridgeRetrieveProducts(const std::vector<std::string>& ids,
                                        const std::vector<ProductType>& productTypes) = 0;
    virtual void BridgeRetreivePurchases(const std::string& continuationData) = 0;  // empty: the first page
    virtual void BridgePurchase(const std::string& productId, const std::string& customData,
                                ProductType productType) = 0;
    virtual void BridgeConfirmPurchase(const std::vector<std::string>& data) = 0;  // has no answer
};

// What the real app stores share. Their answers don't say to which request they belong, so at most one
// request of each kind is open: a second purchase is refused, a second question joins the first. A request's
// place is free again before anybody hears how it has ended.
class AbstractIAPStore : public IIAPStore {
public:
    explicit AbstractIAPStore(std::shared_ptr<IIAPStoreExternals> externals)
        : _externals(std::move(externals)) {}

    // The first time it also asks for the purchases that earlier runs have left unfinished.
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

    // What the app store keeps with a purchase, and hands back with it.
    static std::string GenerateCustomData(const std::string& kvnTransactionId,
                                          std::shared_ptr<Product> product);

    // The first of each id; the others are told to the log.
    static ProductDefinitions WithoutCollisions(const ProductDefinitions& definitions);

protected:
    virtual std::string FirstPage() const { return {}; }  // how the bridge is asked for it

    // From custom data; without any, the transaction gets this id and a product of which no more is known.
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
    StoreTransactions _restoredPurchasesTransactions;  // of the pages so far
};

}  // namespace Slots
