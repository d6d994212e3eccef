/*
 * Leads a purchase through payment, receipt validation and finishing with the app store, in that
 * order, so that nothing is finished before the validator has accepted it or refused it for good.
 * InitiatePurchase serves a caller who awaits the task; purchases without one, from an earlier
 * session or a restore, pass the same validator and are then told to the listener. Initiated and
 * restored purchases share _mayHoldPaidPurchase: a failure that may have cost money sets it, and
 * the next FetchProducts clears it and restores held purchases. The manager must be owned by a
 * shared_ptr, because its callbacks use shared_from_this and weak_from_this.
 */
#include "game/store/purchase/IAPStoreManager.h"

#include "engine/tasks/MainThread.h"
#include "game/core/Errors.h"
#include "game/core/logging/Logger.h"
#include "game/core/tasks/TaskExtensions.h"
#include "game/core/text/Guid.h"
#include "game/store/purchase/StoreErrors.h"

namespace Slots {
namespace {

using Engine::TaskStatus;
using Engine::TextOf;

const Logger managerLogger("IAPStoreManager");

// Returns a copy of the error if it is an `Error` or derived from it.
template <class Error>
std::optional<Error> ErrorAs(const std::exception_ptr& error) {
    // An exception_ptr shows its type only when it is rethrown, so the pointer must not be null.
    // The result is a copy of type Error: whatever a derived exception adds is cut off, so ask for
    // the derived type if its fields are needed.
    try {
        std::rethrow_exception(error);
    } catch (const Error& fitting) {
        return fitting;
    } catch (...) {
        return std::nullopt;
    }
}

// Only writes the log; the error still reaches the caller through the purchase task. ErrorAs also
// matches derived types, so a more general exception belongs after the ones derived from it.
void ReportStoreFailure(const std::exception_ptr& failure) {
    if (ErrorAs<StorePurchasePaymentCancelledException>(failure))
        managerLogger.Debug("Purchase Cancelled Exception found, sending PurchaseCancelled event");
    else if (ErrorAs<StorePurchasePaymentNotAllowedException>(failure))
        managerLogger.Debug("Payment Not Allowed Exception found, sending PurchaseCancelled event");
    else if (ErrorAs<StorePurchasePaymentInvalidException>(failure))
        managerLogger.Debug("Payment Invalid Exception found, sending PurchaseFailed event");
    else if (ErrorAs<StorePurchaseProductInvalidException>(failure))
        managerLogger.Debug("Product Invalid Exception found, sending PurchaseFailed event");
    else if (ErrorAs<StorePurchaseOtherException>(failure))
        managerLogger.Debug("Other Purchase Exception found, sending PurchaseFailed event");
    else
        managerLogger.Error("Error occured during purchase attempt. " + TextOf(failure));
}

// A purchase without a receipt may still have cost money, unless the player has cancelled it.
template <class T>
bool MayBePaid(const Task<T>& purchase) {
    // Flattening brings the real cause to the front even if tasks have nested their errors. Only
    // that first cause is tested, so errors added later must go to the end. A task that was itself
    // cancelled is not faulted and counts as unpaid.
    return purchase.Status() == TaskStatus::kFaulted &&
           !ErrorAs<StorePurchasePaymentCancelledException>(purchase.Error().Flattened().Causes().front());
}

// The data that the app store needs to consume a refused purchase.
PurchaseReceipt ReceiptOfRefused(const BaseReceiptValidationException& refusal) {
    PurchaseReceipt receipt;
    receipt.TransactionIds = refusal.TransactionIds;
    receipt.StoreTransaction = refusal.StoreTransaction;
    return receipt;
}

PurchaseReceipt ReceiptOfBooked(const ReceiptAlreadyProcessedException& refusal) {
    // Adds the items and custom data to what a refusal carries, so that a purchase booked earlier
    // can be treated like one that has just been validated.
    PurchaseReceipt receipt = ReceiptOfRefused(refusal);
    receipt.PurchasedItems = refusal.PurchasedItems;
    receipt.CustomData = refusal.CustomData;
    return receipt;
}

ProductDefinition DefinitionOf(const StoreTransaction& transaction) {
    // A transaction may come without a product or definition. The default definition lets callers
    // read Id and Type without checks of their own.
    const bool isKnown = transaction.Product && transaction.Product->Definition;
    return isKnown ? *transaction.Product->Definition : ProductDefinition();
}

}  // namespace

IAPStoreManager::IAPStoreManager(std::shared_ptr<IIAPStore> store, std::shared_ptr<IIAPCatalog> catalog,
                                 std::shared_ptr<IIAPReceiptValidator> receiptValidator,
                                 CreditedListener creditedUnawaited)
    : _store(std::move(store)),
      _catalog(std::move(catalog)),
      _receiptValidator(std::move(receiptValidator)),
      _creditedUnawaited(std::move(creditedUnawaited)) {
    // The checks read the members, because the parameters have been moved from by now. The
    // listener may be empty; TellCredited tests it before each use.
    if (!_store) throw ArgumentNullError("store");
    if (!_catalog) throw ArgumentNullError("catalog");
    if (!_receiptValidator) throw ArgumentNullError("receiptValidator");
}

Task<ProductList> IAPStoreManager::FetchProducts() {
    managerLogger.Debug("IAPStoreManager began fetching products...");
    // The exchange reads and clears the flag in one step, so two fetches at the same time do not
    // both start a restore. The product list does not wait for the restore, and a restore that
    // fails sets the flag again.
    if (_mayHoldPaidPurchase.exchange(false)) RestoreAgain();
    return ThenTryWith(_catalog->RetrieveListOfProducts(),
                       [store = _store](const ProductDefinitions& definitions) {
                           return store->RetrieveProductsTask(definitions);
                       });
}

// ---- A purchase ----

ReceiptTask IAPStoreManager::InitiatePurchase(std::shared_ptr<Product> product) {
    // These two errors are thrown to the caller directly and do not arrive through the task, so a
    // caller who wants a single way of failing has to wrap the call.
    if (!product)
        throw ArgumentNullError("product",
                                "IAPStoreManager can not initiate a purchase when Product is null");
    if (!product->Definition)
        throw ProductDefinitionNullException(
            "IAPStoreManager can not make a purchase when Product.ProductDefinition is null");

    // This id ties the payment to its transaction: the app store gets it with the purchase, and
    // OrHeldPurchase later looks for the same text in KVNTransactionId. The log line has to come
    // before the purchase, which moves the product away.
    const std::string id(Guid::NewGuid().Text());
    managerLogger.Debug("IAPStoreManager began to initiate a purchase with product id: " +
                        product->Definition->Id + " KVNTransaction id: " + id);
    const TransactionTask purchase = _store->Purchase(std::move(product), id);
    purchase.ContinueWith([](const TransactionTask& ended) {
        if (ended.Status() == TaskStatus::kFaulted) ReportStoreFailure(ended.Error().Causes().front());
    });
    // The callback holds the manager weakly: the manager owns the app store, whose task owns this callback.
    const ReceiptTask receipt =
        ThenTryWith(OrHeldPurchase(purchase, id),
                    [manager = weak_from_this()](const std::shared_ptr<StoreTransaction>& transaction) {
                        // If the manager is gone, this constructor throws std::bad_weak_ptr and
                        // the receipt task fails. The transaction is then neither validated nor
                        // finished here.
                        return std::shared_ptr(manager)->ValidateAndFinish(transaction);
                    });
    // Watches the whole chain, so a failed validation counts as well as a failed payment. Any
    // error except the player's cancelling sets the flag, and the next FetchProducts looks for the
    // purchase again.
    receipt.ContinueWith([manager = weak_from_this()](const ReceiptTask& ended) {
        const auto self = manager.lock();
        if (self && MayBePaid(ended)) self->_mayHoldPaidPurchase = true;
    });
    return receipt;
}

// If the answer to a purchase was lost, the app store may still have taken the money. Then its list of held
// purchases contains the purchase.
TransactionTask IAPStoreManager::OrHeldPurchase(const TransactionTask& purchase, const std::string& id) {
    const Engine::CompletionSource<std::shared_ptr<StoreTransaction>> result;
    // Weakly, because the app store owns the purchase. The game may begin anew before that has an answer.
    purchase.ContinueWith([owner = std::weak_ptr(_store), id, result](const TransactionTask& ended) {
        const auto store = owner.lock();
        // Success, cancelling and a vanished app store need no search, so the result simply takes
        // over the outcome. Only a failure that may have been paid goes on to the held purchases.
        if (!store || !MayBePaid(ended)) return TaskSteps::TakeOver(result, ended);
        // Starting from a completed task turns an exception of RestorePurchases into a failed
        // task. Otherwise the callback below would not run, and the result would stay open
        // forever.
        ThenTryWith(Task<>::Completed(), [&] {
            return store->RestorePurchases();
        }).ContinueWith([id, result, ended](const Task<StoreTransactions>& held) {
            if (held.Status() == TaskStatus::kSucceeded)
                for (const auto& transaction : held.Result())
                    if (transaction && transaction->KVNTransactionId == id) {
                        // From here on the purchase counts as successful. If, for example, the
                        // payment with id B fails and the held list contains A and B, the caller's
                        // task goes on with transaction B, and A is left alone.
                        result.Succeed(std::shared_ptr(transaction));
                        return;
                    }
            // Reached if the restore fails or the id is not in its list. The caller gets the
            // errors of the payment, not those of the search.
            result.Fail(ended.Error().Causes());
        });
    });
    return result.Task();
}

// An exception that the validator throws at once also becomes a failed task.
ReceiptTask IAPStoreManager::Validate(const std::shared_ptr<StoreTransaction>& transaction) {
    return ThenTryWith(Task<>::Completed(),
                       [&] { return _receiptValidator->ValidateReceiptTask(transaction); });
}

ReceiptTask IAPStoreManager::ValidateAndFinish(const std::shared_ptr<StoreTransaction>& transaction) {
    const Engine::CompletionSource<std::shared_ptr<PurchaseReceipt>> result;
    // Holds the manager strongly, so that a purchase under validation is still finished if the
    // owner lets go of the manager meanwhile.
    Validate(transaction).ContinueWith([self = shared_from_this(), result](const ReceiptTask& validation) {
        if (validation.Status() == TaskStatus::kCancelled) {
            result.Cancel();
        } else if (validation.Status() == TaskStatus::kFaulted) {
            // The flattened error matters to ShouldFinishTransaction, which counts causes: a
            // single refusal nested in another aggregate must count as one.
            result.Fail(self->FinishRefused(validation.Error().Flattened()));
        } else {
            // Finishing comes before the result, so the app store has been asked to consume the
            // purchase by the time the caller hears of it. FinishCredited logs a standard
            // exception instead of passing it on, so such a failure does not spoil the success.
            self->FinishCredited(*validation.Result());
            result.Succeed(validation.Result());
        }
    });
    return result.Task();
}

// Consumes a refused purchase if it can never succeed. Returns all errors, including those of consuming.
AggregateError::Errors IAPStoreManager::FinishRefused(const AggregateError& failure) {
    AggregateError::Errors causes = failure.Causes();
    // Stays empty if there is no cause or the first is no validation error, such as a lost
    // connection. Such a failure is logged with its own text.
    const auto refusal =
        causes.empty() ? std::nullopt : ErrorAs<BaseReceiptValidationException>(causes.front());
    managerLogger.Error(refusal ? "Receipt Validation Exception found, sending PurchaseFailed event"
                                : std::string("Error occured during purchase attempt. ") + failure.what());
    if (!ShouldFinishTransaction(failure)) {
        managerLogger.Error(
            "Receipt validation failed. The aggregate exception's contents won't initiate finishing the "
            "transaction with the store.");
        // Added at the end, so the original cause stays in front, where MayBePaid looks. The
        // transaction is left unfinished, which lets a later restore validate it again.
        causes.push_back(std::make_exception_ptr(PaidButNotBookedException("It is paid, but not booked.")));
        return causes;
    }
    try {
        // The refusal is set here because ShouldFinishTransaction accepts only validation
        // exceptions. A type added there must derive from BaseReceiptValidationException too, or
        // this would read an empty optional.
        _store->FinishTransactions(ReceiptOfRefused(*refusal));
    } catch (...) {
        managerLogger.Error(
            "Receipt validation failed and subsequent attempt to finish transaction also failed.");
        causes.push_back(std::current_exception());
    }
    return causes;
}

// Returns true only if another attempt could never succeed.
bool IAPStoreManager::ShouldFinishTransaction(const AggregateError& failure) {
    // A final refusal next to another error, two causes in all, is no clear verdict, so the
    // purchase stays with the app store. A failure without causes also ends here, which keeps the
    // front below valid.
    if (failure.Causes().size() != 1) {
        managerLogger.Warn("Aggregate exception contains more than one excepiton. Not finishing transaction");
        return false;
    }
    const std::exception_ptr& cause = failure.Causes().front();
    const bool isFinal = ErrorAs<InvalidReceiptException>(cause) ||
                         ErrorAs<ReceiptAlreadyProcessedException>(cause) ||
                         ErrorAs<NoMatchingVirtualGoodException>(cause);
    managerLogger.Warn(isFinal ? "Receipt validation returned an exception that needs its purchase "
                                 "transaction to be completed with the store."
                               : "Receipt validation returned an exception that should not trigger "
                                 "transaction completion with the store.");
    return isFinal;
}

// The player has received the goods, so a failure here does not matter: the next restore consumes the
// purchase.
void IAPStoreManager::FinishCredited(const PurchaseReceipt& receipt) {
    try {
        _store->FinishTransactions(receipt);
    } catch (const std::exception& error) {
        managerLogger.Error(std::string("A credited purchase could not be finished: ") + error.what());
    }
}

// ---- The app store's answers ----

void IAPStoreManager::Internal_OnProductsRetrievedSucceeded(const std::string& json) {
    managerLogger.Debug("Internal_OnProductsRetrievedSucceeded called");
    _store->OnProductsRetrievedSucceeded(json);
}

void IAPStoreManager::Internal_OnProductsRetrievedFailed(const std::string& json) {
    managerLogger.Debug("Internal_OnProductsRetrievedFailed called");
    _store->OnProductsRetrievedFailed(json);
}

void IAPStoreManager::Internal_OnPurchaseSucceeded(const std::string& json) {
    managerLogger.Debug("Internal_OnPurchaseSucceeded called");
    try {
        // The app store completes the task of the purchase that waits for this answer. Only the
        // exception for a missing task is caught; anything else goes on to the plugin's receiver.
        _store->OnPurchaseSucceeded(json);
    } catch (const CouldNotRetrieveCompletionSourceException&) {
        managerLogger.Debug(
            "OnPurchaseSucceeded but the IIAPStore did not have a record of the purchase. This would happen "
            "if a purchase needed to be finished that originated earlier than the current app session.");
        ProcessDetachedPurchase(json);
    }
}

void IAPStoreManager::Internal_OnPurchaseFailed(const std::string& json) {
    managerLogger.Debug("Internal_OnPurchaseFailed called");
    try {
        _store->OnPurchaseFailed(json);
    } catch (const CouldNotRetrieveCompletionSourceException& detached) {
        // The inner exception, if there is one, tells why the payment failed. Otherwise the
        // exception being handled takes its place, so ReportStoreFailure never gets a null
        // pointer.
        ReportStoreFailure(detached.InnerException ? detached.InnerException : std::current_exception());
    }
}

void IAPStoreManager::Internal_OnRestorePurchasesSucceeded(const std::string& json) {
    managerLogger.Debug("Internal_OnRestorePurchasesSucceeded called");
    try {
        _store->OnRestorePurchasesSucceeded(json);
    } catch (const CouldNotRetrieveCompletionSourceException&) {
        managerLogger.Debug(
            "OnRestorePurchasesSucceeded but the IIAPStore did not have a record of the request. This would "
            "happen if one or more purchases needed to be finished that originated earlier than the current "
            "app session.");
        ProcessDetachedPage(json);
    }
}

void IAPStoreManager::Internal_OnRestorePurchasesFailed(const std::string& json) {
    managerLogger.Debug("Internal_OnRestorePurchasesFailed called");
    _store->OnRestorePurchasesFailed(json);
}

// ---- Purchases without a caller ----

void IAPStoreManager::ProcessDetachedPurchase(const std::string& json) {
    std::shared_ptr<StoreTransaction> transaction;
    try {
        transaction = _store->ParsePurchaseResult(json);
    } catch (const std::exception& error) {
        // Without a transaction there is nothing to validate or finish, so the purchase is only
        // logged here.
        return managerLogger.Error(std::string("Unable to parse purchase results from json: ") +
                                   error.what());
    }
    if (!transaction) return;
    // ValidateAndFinish has already asked the app store to finish the purchase. Since no caller
    // awaits this task, the listener is the one to hear of a success, and errors end in the log.
    ValidateAndFinish(transaction).ContinueWith([self = shared_from_this()](const ReceiptTask& ended) {
        if (ended.Status() == TaskStatus::kSucceeded) return self->TellCredited(ended.Result());
        const AggregateError failure = ended.Error();
        for (const auto& cause : failure.Causes())
            managerLogger.Error("Validating old purchase failed. " + TextOf(cause));
    });
}

void IAPStoreManager::ProcessDetachedPage(const std::string& json) {
    if (json.empty())
        return managerLogger.Debug(
            "Detached Restore Purchases Was Successful, but there were no items to restore");
    RestorePurchasesResult page;
    try {
        page = _store->ParseRestorePurchasesResult(json);
    } catch (const std::exception&) {
        return managerLogger.Error("Unable to parse restore purchases results from json.");
    }
    // Starts the work on this page without waiting for it before the next page is requested. A
    // missing continuation token therefore costs only the pages that follow.
    HandleRestorePurchasesResult(page.transactions);
    try {
        if (page.hasMore) _store->ContinueRestoringPurchases(page.continuationToken);
    } catch (const ArgumentNullError&) {
        managerLogger.Error(
            "Detached Restore Purchases Result - hasMore is true, but the continuation token was null or "
            "empty");
    }
}

// The app store lists its held purchases by itself only once in a run, and a run can last for weeks.
void IAPStoreManager::RestoreAgain() {
    ThenTryWith(Task<>::Completed(), [&] {
        return _store->RestorePurchases();
    }).ContinueWith([manager = weak_from_this()](const Task<StoreTransactions>& held) {
        // The weak pointer lets the manager end while the app store is still answering. If the
        // request fails, the flag that FetchProducts has cleared is set again, so the next fetch
        // makes another attempt.
        const auto self = manager.lock();
        if (!self) return;
        if (held.Status() == TaskStatus::kSucceeded)
            self->HandleRestorePurchasesResult(held.Result());
        else
            self->_mayHoldPaidPurchase = true;
    });
}

void IAPStoreManager::HandleRestorePurchasesResult(const StoreTransactions& transactions) {
    managerLogger.Debug("IAPStoreManager - Restore Purchase Not Faulted, Processing result with " +
                        std::to_string(transactions.size()) + " Transactions");
    std::vector<Task<>> restores;
    for (const auto& transaction : transactions) restores.push_back(ProcessRestoredTransaction(transaction));
    // Waits for all transactions and then counts the successes one by one, as one failure must not
    // hide the others. With 2 of 3 booked, the flag is set for another restore but no error is
    // logged; with 0 of 3, both happen; with an empty list, neither.
    Engine::WhenAll(restores).ContinueWith([restores, manager = weak_from_this()](const Task<>&) {
        const auto booked = std::ranges::count(restores, TaskStatus::kSucceeded, &Task<>::Status);
        const auto self = manager.lock();
        if (self && booked < std::ssize(restores)) self->_mayHoldPaidPurchase = true;
        if (!restores.empty() && booked == 0)
            managerLogger.Error(
                "IAPStoreManager - All Restore Purchase Transactions failed receipt validation");
    });
}

Task<> IAPStoreManager::ProcessRestoredTransaction(const std::shared_ptr<StoreTransaction>& transaction) {
    if (!transaction) throw ArgumentNullError("transaction", "transaction cannot be null");
    const auto self = shared_from_this();
    // Serves both a fresh validation and a purchase that was booked before. The listener is told
    // first, because FinishRestored may throw, and the player's coins are booked whether or not
    // consuming works.
    const auto finish = [self, transaction](const std::shared_ptr<PurchaseReceipt>& receipt) {
        self->TellCredited(receipt);
        self->FinishRestored(*transaction, *receipt);
    };
    return ThenCatchWith(
        ThenTryWith(Validate(transaction), finish), [transaction, finish](const AggregateError& error) {
            const AggregateError failure = error.Flattened();
            for (const auto& cause : failure.Causes())
                if (const auto known = ErrorAs<ReceiptAlreadyProcessedException>(cause))
                    return finish(std::make_shared<PurchaseReceipt>(ReceiptOfBooked(*known)));
            managerLogger.Debug(
                "IAPStoreManager - Receipt Validation Task for Product: " + DefinitionOf(*transaction).Id +
                " is faulted and unhandled. Re-throwing exception");
            // Keeps the task failed, so HandleRestorePurchasesResult does not count it as booked.
            // Other refusals, even final ones, are not consumed on this path.
            throw failure;
        });
}

void IAPStoreManager::FinishRestored(const StoreTransaction& transaction, const PurchaseReceipt& receipt) {
    const ProductDefinition product = DefinitionOf(transaction);
    // Only consumables are handed back to the app store. Returning here is still a success, so a
    // durable or a subscription does not cause another restore.
    if (product.Type != ProductType::Consumable)
        return managerLogger.Debug("IAPStoreManager - Product: " + product.Id +
                                   (product.Type == ProductType::Durable
                                        ? " is a durable, will not consume."
                                        : " is a subscription, will not consume."));
    try {
        _store->FinishTransactions(receipt);
    } catch (...) {
        managerLogger.Error(
            "IAPStoreManager - Finish Transaction failed during Restore Purchases for Product: " +
            product.Id);
        // Unlike FinishCredited, this passes the error on: the restore then counts as not booked,
        // the flag is set, and a later fetch tries to consume the purchase again.
        throw;
    }
}

void IAPStoreManager::TellCredited(const std::shared_ptr<PurchaseReceipt>& receipt) const {
    // The posted call owns copies of the listener and the receipt, so it still works if the
    // manager is destroyed before the main thread gets to it.
    if (_creditedUnawaited) Engine::MainThread::Post([tell = _creditedUnawaited, receipt] { tell(receipt); });
}

}  // namespace Slots
