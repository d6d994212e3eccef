/*
 * Turns the separate questions and answers of an app store's plugin into tasks. A public call
 * opens a request under the lock, releases the lock and asks the bridge; the matching `On...`
 * method later takes the request out, parses the answer and completes the task. Parsing of the
 * store's own formats is left to the derived class. Product queries and restores can be joined by
 * later callers, while a second purchase throws. A restore keeps its request open over several
 * pages and collects their transactions until the last one.
 */
#include "game/store/purchase/stores/AbstractIAPStore.h"

#include <boost/json.hpp>

#include "game/core/Errors.h"
#include "game/core/json/Record.h"
#include "game/core/logging/Logger.h"
#include "game/store/purchase/StoreErrors.h"

namespace Slots {
namespace {

const Logger appStoreLogger("AbstractIAPStore");

// Only to be called in a `catch` block: the current exception becomes the cause.
StoreError Unreadable(const std::string& what) {
    return StoreError("Unable to parse the " + what + " json from the store", std::current_exception());
}

// Returns null if no definition has the id. The search reads `Id` through the pointers, so the
// list must not hold null entries.
std::shared_ptr<ProductDefinition> FindDefinition(const ProductDefinitions& definitions,
                                                  const std::string& id) {
    const auto found = std::ranges::find(definitions, id, &ProductDefinition::Id);
    return found == definitions.end() ? nullptr : *found;
}

}  // namespace

template <class T>
AbstractIAPStore::Pending<T> AbstractIAPStore::Take(Pending<T>& pending) {
    // Reading and clearing happen in one step under the lock. If an answer and a failing bridge
    // call compete for the same request, one of them gets it and the other gets nothing, so a task
    // is not completed twice.
    const std::scoped_lock lock(_mutex);
    return std::exchange(pending, std::nullopt);
}

// If the bridge throws, no answer will come, so the request fails at once.
template <class T>
void AbstractIAPStore::AskBridge(Pending<T>& pending, const std::function<void()>& call) {
    // The caller must have released the lock, since the bridge runs here and `Take` locks it
    // again. If the request has already been taken when the call throws, the exception is dropped.
    try {
        call();
    } catch (...) {
        if (const auto request = Take(pending)) request->Fail(std::current_exception());
    }
}

// ---- Products ----

Engine::Task<ProductList> AbstractIAPStore::RetrieveProductsTask(const ProductDefinitions& definitions) {
    appStoreLogger.Debug("Retrieving Products from the platform's Store");
    std::unique_lock lock(_mutex);
    // A caller that joins an open query gets that query's products; its own `definitions` are
    // ignored.
    if (_listOfProductsTaskCompletionSource) return _listOfProductsTaskCompletionSource->Task();
    // The task has to be fetched before the lock is released, because after that an answer may
    // take the source away.
    const auto task = _listOfProductsTaskCompletionSource.emplace().Task();
    // True for the first query of this object, and false from then on, even if that query fails.
    const bool restores = std::exchange(RestorePurchasesOnFetchCatalog, false);
    // Kept until the answer comes, which is then matched against these definitions by id.
    _cacheOfProductDefinitions = WithoutCollisions(definitions);
    // The two lists run in parallel: `types[i]` belongs to `ids[i]`.
    std::vector<std::string> ids;
    std::vector<ProductType> types;
    for (const auto& definition : _cacheOfProductDefinitions) {
        ids.push_back(definition->Id);
        types.push_back(definition->Type);
    }
    lock.unlock();

    AskBridge(_listOfProductsTaskCompletionSource, [&] {
        // No restore request is opened for this question. If none is open when its answer arrives,
        // `OnRestorePurchasesSucceeded` throws instead of completing a task, and the transactions
        // do not pass through this class.
        if (restores) {
            appStoreLogger.Debug("Restoring Purchases at startup to clean up hanging transactions");
            _externals->BridgeRetreivePurchases(FirstPage());
        }
        _externals->BridgeRetrieveProducts(ids, types);
    });
    return task;
}

// The order of the catalog is kept: the ids a, b, a give a, b. Unique ids make the later lookup by
// id unambiguous.
ProductDefinitions AbstractIAPStore::WithoutCollisions(const ProductDefinitions& definitions) {
    ProductDefinitions kept;
    for (const auto& definition : definitions) {
        if (const auto first = FindDefinition(kept, definition->Id))
            appStoreLogger.Error("A ProductDefinition wtih Key = " + definition->Id +
                                 " already exists. Additional Information about the ProductDefinition: " +
                                 definition->CustomData +
                                 "\nCollides with Product Definition: " + first->CustomData);
        else
            kept.push_back(definition);
    }
    return kept;
}

// The catalogue's definitions take precedence over the app store's data.
void AbstractIAPStore::OnProductsRetrievedSucceeded(const std::string& json) {
    // The request and its definitions are taken out under one lock, because they belong together.
    // Once it is released, a new query may store its own definitions, so the rest works with the
    // local copies.
    std::unique_lock lock(_mutex);
    const auto request = std::exchange(_listOfProductsTaskCompletionSource, std::nullopt);
    const ProductDefinitions asked = std::exchange(_cacheOfProductDefinitions, {});
    lock.unlock();
    if (!request) return appStoreLogger.Error("_listOfProductsTaskCompletionSource was null");

    ProductList products;
    try {
        products = ParseProducts(json);
    } catch (...) {
        appStoreLogger.Error(
            "OnProductsRetrievedSucceeded called. Failed to deserialize products from response.");
        request->Fail(Unreadable("products retrieved"));
        return;
    }
    // The app store's definition serves just to supply the id. If a and b were asked for and the
    // store answers with b and c, b gets the catalog's definition, and c gets null and is erased
    // below. The id is copied because the next assignment replaces the definition that holds it.
    for (const auto& product : products) {
        const std::string id = product->Definition->Id;
        product->Definition = FindDefinition(asked, id);
        if (!product->Definition)
            appStoreLogger.Warn("ProductDefinition for productId: " + id +
                                " not found in the _cacheOfProductDefinitions. This should not happen");
    }
    std::erase_if(products, [](const auto& product) { return !product->Definition; });
    request->Succeed(std::move(products));
}

void AbstractIAPStore::OnProductsRetrievedFailed(const std::string& json) {
    const auto request = Take(_listOfProductsTaskCompletionSource);
    if (!request) return appStoreLogger.Error("_listOfProductsTaskCompletionSource was null");
    appStoreLogger.Error("_listOfProductsTaskCompletionSource set an exception");
    request->Fail(StoreProductsRetrievalException(json));
}

// ---- A purchase ----

TransactionTask AbstractIAPStore::Purchase(std::shared_ptr<Product> product,
                                           const std::string& kvnTransactionId) {
    // Bad arguments throw straight from the call and not through the task. This happens before a
    // request is opened, so there is nothing to close.
    if (!product) throw ArgumentNullError("product", "Store can not make a purchase when Product is null");
    if (kvnTransactionId.empty())
        throw ArgumentNullError("kvnTransactionId",
                                "Store can not make a purchase when kvnTransactionId is null");
    const auto& definition = product->Definition;
    if (!definition)
        throw ArgumentError("Store can not make a purchase when Product.ProductDefinition is null");
    if (definition->Id.empty())
        throw ArgumentError("Store can not make a purchase when the Product.ProductDefinition Id is null");
    appStoreLogger.Debug("Continuing Purchase with ProductId: " + definition->Id +
                         " and kvnTransactionId: " + kvnTransactionId);

    std::unique_lock lock(_mutex);
    // The check and the opening share one lock, so two callers at the same time cannot both start
    // a purchase.
    if (_receiptTaskCompletionSource)
        throw PurchaseAlreadyInProgressException("Another purchase is already in progress.");
    const auto task = _receiptTaskCompletionSource.emplace().Task();
    lock.unlock();

    // The custom data is built inside the guarded call, so a failure to serialize it also fails
    // the task and closes the request. Otherwise later purchases would be refused as already in
    // progress.
    AskBridge(_receiptTaskCompletionSource, [&] {
        _externals->BridgePurchase(definition->Id, GenerateCustomData(kvnTransactionId, product),
                                   definition->Type);
    });
    return task;
}

// Writes the layout that `ReadCustomData` reads back as a `StoreTransaction`. The transaction id
// and the receipt are null because they are known only after the purchase.
std::string AbstractIAPStore::GenerateCustomData(const std::string& kvnTransactionId,
                                                 std::shared_ptr<Product> product) {
    return boost::json::serialize(boost::json::object{{"KVNTransactionId", kvnTransactionId},
                                                      {"Product", ToJsonValue(product)},
                                                      {"TransactionId", nullptr},
                                                      {"Receipt", nullptr}});
}

void AbstractIAPStore::ReadCustomData(StoreTransaction& transaction, const std::string& customData,
                                      const std::string& kvnTransactionId, ProductDefinition definition) {
    // Damaged custom data is logged and then treated like missing data, so the purchase is not
    // lost. When it can be read, it replaces the base part of the transaction as a whole, so
    // callers must set their own values after this call.
    if (!customData.empty()) try {
            transaction = FromJson<StoreTransaction>(customData);
            return;
        } catch (const std::exception& damage) {
            appStoreLogger.Error(std::string("A purchase has lost its custom data: ") + damage.what());
        }
    transaction.KVNTransactionId = kvnTransactionId;
    transaction.Product = std::make_shared<Product>();
    transaction.Product->Definition = std::make_shared<ProductDefinition>(std::move(definition));
}

void AbstractIAPStore::OnPurchaseSucceeded(const std::string& json) {
    // The request is taken before parsing, so an unreadable answer closes it too. Without an open
    // request the answer is not parsed, and the exception tells the caller that nobody here is
    // waiting for this purchase.
    const auto request = Take(_receiptTaskCompletionSource);
    if (!request)
        throw CouldNotRetrieveCompletionSourceException(
            "OnPurchaseSucceeded was called but _receiptTaskCompletionSource was null");
    try {
        request->Succeed(ParsePurchaseResult(json));
    } catch (...) {
        appStoreLogger.Error("OnPurchaseSucceeded called. StoreTransaction unable to be deserialized.");
        request->Fail(Unreadable("purchase success"));
    }
}

void AbstractIAPStore::OnPurchaseFailed(const std::string& json) {
    // The error is parsed before the request is taken, so that its reason can be logged and
    // attached as the cause even if no request is open. If parsing throws, that exception becomes
    // the failure.
    std::exception_ptr failure;
    try {
        failure = ParsePurchaseError(json);
    } catch (...) {
        appStoreLogger.Error("Unable to deserialize Purchase Failed Error from data:" + json);
        failure = std::current_exception();
    }
    const auto request = Take(_receiptTaskCompletionSource);
    if (!request) {
        appStoreLogger.Error(
            "OnPurchaseFailed was called but _receiptTaskCompletionSource was null. Error reason was : " +
            Engine::TextOf(failure));
        throw CouldNotRetrieveCompletionSourceException(
            "OnPurchaseFailed was called, but _receiptTaskCompletionSource was null", failure);
    }
    appStoreLogger.Error("OnPurchaseFailed failed for reason : " + Engine::TextOf(failure));
    request->Fail(failure);
}

// ---- Purchases that the app store still holds ----

Engine::Task<StoreTransactions> AbstractIAPStore::RestorePurchases() {
    std::unique_lock lock(_mutex);
    if (_restorePurchasesTaskCompletionSource) return _restorePurchasesTaskCompletionSource->Task();
    const auto task = _restorePurchasesTaskCompletionSource.emplace().Task();
    // Pages left over from an earlier restore that failed midway must not end up in this result.
    _restoredPurchasesTransactions.clear();
    lock.unlock();

    AskBridge(_restorePurchasesTaskCompletionSource, [&] { _externals->BridgeRetreivePurchases({}); });
    return task;
}

void AbstractIAPStore::OnRestorePurchasesSucceeded(const std::string& json) {
    std::unique_lock lock(_mutex);
    // The request is just checked and not taken, because it has to stay open while further pages
    // follow.
    if (!_restorePurchasesTaskCompletionSource)
        throw CouldNotRetrieveCompletionSourceException(
            "OnRestorePurchasesSucceeded was called but _restorePurchasesTaskCompletionSource was null, "
            "processing detached.");

    RestorePurchasesResult page;
    try {
        // An empty answer counts as a page without transactions and without a token, so the
        // request ends with what the earlier pages brought.
        if (!json.empty()) page = ParseRestorePurchasesResult(json);
    } catch (...) {
        // `Take` locks the same mutex, which is not recursive, so keeping the lock here would
        // block forever.
        lock.unlock();
        appStoreLogger.Error("OnRestorePurchasesSucceeded called. Response unable to be deserialized.");
        if (const auto request = Take(_restorePurchasesTaskCompletionSource))
            request->Fail(Unreadable("restore purchase success"));
        return;
    }
    std::ranges::move(page.transactions, std::back_inserter(_restoredPurchasesTransactions));
    StoreTransactions all = _restoredPurchasesTransactions;
    lock.unlock();

    // If the first page brings two transactions and a token, the next page is asked for and the
    // request stays open. If the second brings one more and no token, the task succeeds with
    // three.
    if (page.hasMore && !page.continuationToken.empty())
        return AskBridge(_restorePurchasesTaskCompletionSource,
                         [&] { ContinueRestoringPurchases(page.continuationToken); });
    // Without a token the next page cannot be asked for, so the caller gets the transactions
    // collected so far instead of an error.
    if (page.hasMore)
        appStoreLogger.Error(
            "Restore Purchases Result - hasMore is true, but the continuation token was null or empty, "
            "returning initial results");
    if (const auto request = Take(_restorePurchasesTaskCompletionSource)) request->Succeed(std::move(all));
}

void AbstractIAPStore::OnRestorePurchasesFailed(const std::string& json) {
    const auto request = Take(_restorePurchasesTaskCompletionSource);
    if (!request) return appStoreLogger.Error("_restorePurchasesTaskCompletionSource was null");
    appStoreLogger.Error("_restorePurchasesTaskCompletionSource set an exception");
    request->Fail(StoreGetPurchasesException(json));
}

void AbstractIAPStore::ContinueRestoringPurchases(const std::string& continuationToken) {
    // The bridge takes an empty text as the first page, so passing one on would start the restore
    // over.
    if (continuationToken.empty())
        throw ArgumentNullError("continuationToken", "Continuation token cannot be null");
    _externals->BridgeRetreivePurchases(continuationToken);
}

}  // namespace Slots
