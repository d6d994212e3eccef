/*
 * Validates purchases without the backend, in two stages. ValidateReceiptTask starts the store's
 * CheckReceiptWithAppStore, which works on a pool thread and yields the verdict as JSON; the async
 * manager then passes that verdict on to Credit on the main thread. Credit turns it into a
 * PurchaseReceipt through the store's ComposePurchaseReceipt and hands this to the store's
 * CreditingEvent, and the returned task succeeds only if that accepts it. Each store's class has
 * one static event that its instances share, so listeners must be added before a validation gets
 * that far.
 */
#include "game/store/purchase/validation/LocalValidators.h"

#include <boost/json.hpp>

#include "engine/storage/Cryptography.h"
#include "engine/tasks/WorkerPool.h"
#include "game/core/logging/Logger.h"
#include "game/core/tasks/VexelSafeAsyncManager.h"
#include "game/core/text/Parse.h"
#include "game/store/purchase/validation/Refusals.h"
#include "game/store/purchase/validation/ValidationHttpHelpers.h"
#include "services/backend/client/GSData.h"

namespace Slots {
namespace {

using Services::GSData;
using Transaction = std::shared_ptr<StoreTransaction>;

const Logger localValidatorLogger("LocalIAPReceiptValidator");

constexpr const char* kUnhandledStatus = "Receipt Validation faided with unhandled error status";

// A verdict without a status becomes -1 and not 0, because 0 is STATUS_OK for iOS and would pass
// as a valid receipt. With -1 it ends in the default case there.
int StatusOf(const boost::json::object& verdict) { return GSData(verdict).GetInt("status").value_or(-1); }

// Returns normally only for STATUS_OK. The type of the error tells the caller whether the receipt,
// the credentials or the connection was at fault, so keep a new status in the group it belongs to.
void ThrowUnlessZaviruAgrees(int status, const Transaction& transaction) {
    using Service = ZaviruIAPReceiptValidationHttpHelper;
    // The messages name the order and not the token or the user id themselves: a TransactionId of
    // "A1" appears as "order A1".
    const std::string code = std::to_string(status), order = "order " + transaction->TransactionId;
    const std::string because = "Receipt Validation failed because the ";
    switch (status) {
        case Service::STATUS_OK: return;
        case Service::STATUS_INVALID_TRANSACTION:
            throw RefusalOf<InvalidReceiptException>(
                transaction,
                because +
                    "transaction was invalid or no transaction could be found for the Purchase Token (" +
                    order + ")",
                code);
        case Service::STATUS_INVALID_SHARED_SECRET:
            throw RefusalOf<InvalidCredentialsException>(transaction, because + "shared secret is invalid",
                                                         code);
        case Service::STATUS_INVALID_USER_ID:
            throw RefusalOf<InvalidCredentialsException>(
                transaction, because + "User Id (" + order + ") is invalid", code);
        case Service::STATUS_INVALID_PURCHASE_TOKEN:
            throw RefusalOf<InvalidReceiptException>(
                transaction, because + "Purchase Token (" + order + ") is invalid", code);
        // Reaches this point only if the renewal in CheckReceiptWithAppStore gave no new token, or
        // if the renewed token was answered with the same status.
        case Service::STATUS_TOKEN_EXPIRED:
            throw RefusalOf<InvalidCredentialsException>(
                transaction,
                because + "credentials used to create the Purchase Token (" + order +
                    ") are expired and renewing the token failed",
                code);
        // A connection error and not an invalid receipt, because the store has not judged the
        // purchase.
        case Service::STATUS_INTERNAL_ERROR:
            throw RefusalOf<ReceiptValidatorStoreConnectionException>(
                transaction,
                because + "server couldn't be reached or the server encountered an internal error", code);
        default: throw RefusalOf(transaction, kUnhandledStatus, code);
    }
}

// The iOS counterpart: here the status comes from the body of the answer, where 0 means valid and
// the refusals are numbers from 21000 on.
void ThrowUnlessIOSAgrees(int status, const Transaction& transaction) {
    using Service = IOSLocalIAPReceiptValidator;
    const std::string code = std::to_string(status);
    switch (status) {
        case Service::STATUS_OK: return;
        // These five share one error type, and the code passed along keeps them apart: 21002
        // arrives as "21002".
        case Service::STATUS_UNREADABLE_JSON:
        case Service::STATUS_MALFORMED_RECEIPT:
        case Service::STATUS_CANT_AUTHENTICATE_RECEIPT:
        case Service::STATUS_PROD_RECEIPT_IN_TEST:
        case Service::STATUS_COULD_NOT_AUTHORIZE:
            throw RefusalOf<InvalidReceiptException>(transaction, "Receipt Validation failed", code);
        // A wrong secret of the game: the player must not lose the purchase for that.
        case Service::STATUS_MISMATCH_SHARED_SECRET:
            throw RefusalOf<InvalidCredentialsException>(transaction, "Receipt Validation failed", code);
        case Service::STATUS_SERVER_UNAVAILABLE:
            throw RefusalOf<ReceiptValidatorStoreConnectionException>(
                transaction, "Receipt Validation failed because the server couldn't be reached", code);
        case Service::STATUS_SUBSCRIPTION_EXPIRED:
            throw RefusalOf(transaction, "Receipt Validation indicated that the Subscription has expired",
                            code);
        // CheckReceiptWithAppStore has already repeated the request against the sandbox when it
        // sees 21007, so this case means that the second answer was 21007 too.
        case Service::STATUS_TEST_RECEIPT_IN_PROD:
            throw RefusalOf(transaction,
                            "Sandbox receipt sent to Prod after attempting to force it to send to the "
                            "Sandbox endpoint. Check ReceiptValidatorOptions configuration",
                            code);
        default: throw RefusalOf(transaction, kUnhandledStatus, code);
    }
}

}  // namespace

// ---- Crediting ----

int CreditingEvent::Add(Handler handler) {
    const std::scoped_lock lock(_mutex);
    // Numbers start at 1 and are not reused after a removal. As the map is sorted by number,
    // iterating over it gives the order of adding.
    _handlers[++_added] = std::move(handler);
    return _added;
}

void CreditingEvent::Remove(int number) {
    const std::scoped_lock lock(_mutex);
    // Erasing an unknown or already removed number does nothing.
    _handlers.erase(number);
}

// The receipt must already hold its StoreTransaction, since each refusal below reads the
// transaction's id.
void CreditingEvent::Credit(const PurchaseReceipt& receipt) {
    std::unique_lock lock(_mutex);
    // The listeners are called from a copy, after the lock is released. A listener may therefore
    // call Add or Remove, which would otherwise deadlock on the mutex. Such a change takes effect
    // from the next purchase: a listener removed during this loop is still called if its turn has
    // not come.
    const auto handlers = _handlers;
    lock.unlock();

    const Transaction& transaction = receipt.StoreTransaction;
    // Without this check a game that forgot to add a listener would get the same error as one
    // whose listener declined the purchase.
    if (handlers.empty())
        throw RefusalOf<NoCreditingListenersRegisteredException>(
            transaction, "No registered listeners for EventCreditPurhcase could be found");
    bool isCredited = false;
    try {
        // An exception ends the loop, so the listeners after the one that threw are not called.
        // The original exception travels inside the refusal.
        for (const auto& [number, handler] : handlers) isCredited = handler(receipt);
    } catch (...) {
        throw RefusalOf<CreditingListenerFailedException>(transaction, "EventCreditPurhcase threw exception.",
                                                          {}, std::current_exception());
    }
    if (!isCredited)
        throw RefusalOf<CreditingListenerFailedException>(transaction, "EventCreditPurhcase returned false.");
}

// ---- The base of all three validators ----

ReceiptValidatorOptions::ReceiptValidatorOptions(std::string sharedSecret)
    : SharedSecret(std::move(sharedSecret)) {
    // Applies to this constructor alone. Default-constructed options keep an empty secret, which
    // is why the Zaviru validator checks it again.
    if (SharedSecret.empty())
        throw ArgumentNullError("sharedSecret", "Shared Secret cannot but null or empty");
}

LocalIAPReceiptValidator::LocalIAPReceiptValidator(bool isSandBox,
                                                   std::shared_ptr<IVexelSafeAsyncManager> asyncManager,
                                                   CreditingEvent& crediting)
    : _isSandBox(isSandBox), _vexelSafeAsyncManager(asyncManager), _crediting(crediting) {
    // The member is a weak pointer and does not keep the manager alive, so whoever creates the
    // validator must hold the manager as long as validations are to be started.
    if (!asyncManager) throw ArgumentNullError("asyncManager", "IVexelSafeAsyncManager cannot be null");
}

// Wrong arguments, such as a null transaction or one that CheckReceiptWithAppStore rejects before
// it starts its work, are thrown directly to the caller. Later failures arrive through the
// returned task.
ReceiptTask LocalIAPReceiptValidator::ValidateReceiptTask(Transaction storeTransaction) {
    if (!storeTransaction) throw ArgumentNullError("storeTransaction", "storeTransaction cannot be null");
    localValidatorLogger.Debug("Receipt Validator begain validation for receipt : " +
                               storeTransaction->TransactionId);

    // Bridges the two threads: the worker's result settles this source from the manager's
    // callbacks, and whatever follows its task starts from there.
    const Engine::CompletionSource<Verdict> onMainThread;
    // Attached before the check starts, so the continuation is in place when the verdict comes.
    // Capturing self keeps the validator alive until Credit has run, even if the caller drops it
    // meanwhile.
    const ReceiptTask credited = ThenTryWith(
        onMainThread.Task(), [self = shared_from_this(), storeTransaction](const Verdict& verdict) {
            return self->Credit(verdict, storeTransaction);
        });
    // Turning the weak pointer into a shared one throws std::bad_weak_ptr if the manager is gone.
    // This happens before CheckReceiptWithAppStore is called, so no check is started whose result
    // nobody could deliver.
    std::shared_ptr(_vexelSafeAsyncManager)
        ->AddTaskCompletionInstruction(
            CheckReceiptWithAppStore(storeTransaction),
            [onMainThread](const Verdict& verdict) { onMainThread.Succeed(verdict); },
            [onMainThread](const AggregateError& error) { onMainThread.Fail(error.Causes()); });
    return credited;
}

// Fills in defaults first, then lets the store's ComposePurchaseReceipt overwrite them. The
// sandbox flag, for example, is the configured one unless the verdict says otherwise.
std::shared_ptr<PurchaseReceipt> LocalIAPReceiptValidator::Credit(const Verdict& verdict,
                                                                  const Transaction& transaction) const {
    auto receipt = std::make_shared<PurchaseReceipt>();
    receipt->StoreTransaction = transaction;
    receipt->isSandbox = _isSandBox;
    receipt->CustomData = boost::json::serialize(verdict);
    // The stores' versions call value() on required fields, which throws if a field is absent. All
    // such errors become one refusal here, before any listener has seen the incomplete receipt.
    try {
        ComposePurchaseReceipt(verdict, *receipt);
    } catch (...) {
        throw RefusalOf(transaction,
                        "Could not parse the Purchase Receipt from the ReceiptValidator's response", {},
                        std::current_exception());
    }
    // Outside the try block, so that a refusal from the listeners is not reported as an unreadable
    // verdict.
    _crediting.Credit(*receipt);
    return receipt;
}

// ---- Google Play ----

GoogleLocalIAPReceiptValidator::GoogleLocalIAPReceiptValidator(
    bool isSandBox, std::shared_ptr<IVexelSafeAsyncManager> asyncManager, std::string base64PublicKey)
    : LocalIAPReceiptValidator(isSandBox, std::move(asyncManager), EventCreditPurchase),
      _publicKey(Engine::FromBase64(base64PublicKey).value_or("")) {}

Task<boost::json::object> GoogleLocalIAPReceiptValidator::CheckReceiptWithAppStore(Transaction transaction) {
    // Done before the work is handed to the pool, so a transaction from another store fails at
    // once in the caller. A signature that is not valid Base64 is kept as an empty optional and
    // refused below.
    const auto signature = Engine::FromBase64(TransactionAs<GoogleStoreTransaction>(*transaction).Signature);
    // Captures copies and not the validator itself, so the work does not depend on the validator's
    // lifetime. The other two stores do the same.
    return Engine::WorkerPool::Run([transaction, signature, key = _publicKey] {
        // The constructor does not throw for a key that cannot be decoded but stores an empty one.
        // The mistake therefore shows up here, as a configuration error and not as a forged
        // receipt.
        if (key.empty())
            throw RefusalOf<ReceiptValidatorConfigutationException>(transaction,
                                                                    "The store's public key is missing");
        // The signature covers the exact text of the receipt, so it must be verified before
        // parsing and on the unchanged string.
        if (!signature || !Engine::Verify(transaction->Receipt, *signature, key))
            throw RefusalOf<InvalidReceiptException>(
                transaction, "Receipt Validation failed because the signature is invalid");
        return Verdict(GSData::Parse(transaction->Receipt).Members());
    });
}

// Uses only the signed data, because the other fields of the transaction could be forged.
void GoogleLocalIAPReceiptValidator::ComposePurchaseReceipt(const Verdict& verdict,
                                                            PurchaseReceipt& receipt) const {
    const GSData data(verdict);
    receipt.TransactionIds = {data.GetString("orderId").value()};
    // The quantity is fixed at 1; the signed data is not asked for one.
    receipt.PurchasedItems = {{data.GetString("productId").value(), 1}};
    // Replaces the serialized verdict set by Credit. Serializing parsed JSON can change spacing,
    // and the signature would no longer match that text.
    receipt.CustomData = receipt.StoreTransaction->Receipt;
}

// ---- Zaviru Appstore ----

ZaviruLocalIAPReceiptValidator::ZaviruLocalIAPReceiptValidator(
    bool isSandBox, ReceiptValidatorOptions options, std::shared_ptr<IVexelSafeAsyncManager> asyncManager,
    std::shared_ptr<IIAPReceiptValidationHttpHelper> httpHelper)
    : LocalIAPReceiptValidator(isSandBox, std::move(asyncManager), EventCreditPurchase),
      _options(std::move(options)),
      _httpHelper(httpHelper ? std::move(httpHelper)
                             : std::make_shared<ZaviruIAPReceiptValidationHttpHelper>()) {}

Task<boost::json::object> ZaviruLocalIAPReceiptValidator::CheckReceiptWithAppStore(Transaction transaction) {
    const auto& zaviru = TransactionAs<ZaviruStoreTransaction>(*transaction);
    // The three checks spare a request that could not succeed: each of these values becomes a part
    // of the requested path.
    if (_options.SharedSecret.empty()) throw ArgumentError("SharedSecret cannot be null or empty");
    if (zaviru.PurchaseToken.empty()) throw ArgumentError("purchaseToken cannot be null or empty");
    if (!zaviru.UserData || zaviru.UserData->UserId.empty())
        throw ArgumentError("UserId cannot be null or empty");

    // The token and user id are copied, while the captured transaction serves the error messages.
    return Engine::WorkerPool::Run([transaction, token = zaviru.PurchaseToken, user = zaviru.UserData->UserId,
                                    secret = _options.SharedSecret, service = _httpHelper,
                                    isSandBox = _isSandBox] {
        Verdict verdict;
        try {
            // At most three requests are made: verify, renew, and verify with the new token. If
            // the renewal yields nothing, the first verdict stays in place and its expired status
            // is turned into an error below.
            verdict = service->ValidationRequest(token, user, secret, isSandBox);
            if (StatusOf(verdict) == ZaviruIAPReceiptValidationHttpHelper::STATUS_TOKEN_EXPIRED)
                if (const auto renewed = service->RenewTokenRequest(token, user, secret, isSandBox);
                    renewed && !renewed->empty())
                    verdict = service->ValidationRequest(*renewed, user, secret, isSandBox);
        } catch (const VerificationTransportError& error) {
            // Covers the transport errors of both verifications. A failed renewal does not come
            // here, because the helper reports it as an empty optional.
            throw RefusalOf(
                transaction,
                std::string("Encountered an unknown error when requesting receipt validation from Zaviru: ") +
                    error.what(),
                {}, std::current_exception());
        }
        ThrowUnlessZaviruAgrees(StatusOf(verdict), transaction);
        return verdict;
    });
}

void ZaviruLocalIAPReceiptValidator::ComposePurchaseReceipt(const Verdict& verdict,
                                                            PurchaseReceipt& receipt) const {
    const GSData data(verdict);
    // The store's own statement takes precedence over the configuration. If testTransaction is
    // absent, _isSandBox applies.
    receipt.isSandbox = data.GetBoolean("testTransaction").value_or(_isSandBox);
    receipt.TransactionIds = {data.GetString("receiptId").value()};
    // A verdict without a quantity counts as one item, whereas a missing sku or receiptId makes
    // the purchase fail.
    receipt.PurchasedItems = {{data.GetString("sku").value(), data.GetLong("quantity").value_or(1)}};
}

// ---- iOS ----

IOSLocalIAPReceiptValidator::IOSLocalIAPReceiptValidator(
    bool isSandBox, ReceiptValidatorOptions options, std::shared_ptr<IVexelSafeAsyncManager> asyncManager,
    std::shared_ptr<IIAPReceiptValidationHttpHelper> httpHelper)
    : LocalIAPReceiptValidator(isSandBox, std::move(asyncManager), EventCreditPurchase),
      _options(std::move(options)),
      _httpHelper(httpHelper ? std::move(httpHelper)
                             : std::make_shared<IOSIAPReceiptValidationHttpHelper>()) {}

Task<boost::json::object> IOSLocalIAPReceiptValidator::CheckReceiptWithAppStore(Transaction transaction) {
    if (transaction->Receipt.empty())
        throw ArgumentNullError("ReceiptData", "ReceiptData cannot be null or empty");

    return Engine::WorkerPool::Run([transaction, secret = _options.SharedSecret, service = _httpHelper,
                                    isSandBox = _isSandBox] {
        Verdict verdict;
        try {
            // The user id stays empty because the iOS helper ignores it.
            verdict = service->ValidationRequest(transaction->Receipt, {}, secret, isSandBox);
            // A test receipt can reach a production build. With isSandBox false the first answer
            // is then 21007, and the second request goes to the sandbox, whose verdict replaces
            // the first. The opposite case, 21008, is not repeated and is refused.
            if (StatusOf(verdict) == STATUS_TEST_RECEIPT_IN_PROD)
                verdict = service->ValidationRequest(transaction->Receipt, {}, secret, true);
        } catch (const VerificationTransportError& error) {
            throw RefusalOf<ReceiptValidatorStoreConnectionException>(
                transaction, std::string("Could not connect to URL, check configuration: ") + error.what(),
                {}, std::current_exception());
        }
        ThrowUnlessIOSAgrees(StatusOf(verdict), transaction);
        return verdict;
    });
}

void IOSLocalIAPReceiptValidator::ComposePurchaseReceipt(const Verdict& verdict,
                                                         PurchaseReceipt& receipt) const {
    const GSData data(verdict);
    // Needed after the repeated request above, when _isSandBox is still false although the sandbox
    // has answered. "Sandbox" gives true, another text gives false, and a missing or empty one
    // keeps the configured value.
    if (const std::string environment = data.GetString("environment").value_or(""); !environment.empty())
        receipt.isSandbox = environment == "Sandbox";
    const auto items = data.GetGSData("receipt").GetGSDataList("in_app");
    // One receipt can hold several purchases. Each adds one id and one item, so both lists keep
    // the same order and length. A missing list throws and is refused by Credit.
    for (const GSData& item : items.value()) {
        // The quantity is accepted as text or as a number: "3" is parsed to 3, and a plain 3 is
        // read directly. If neither works, value() throws and the whole receipt is refused.
        const auto written = item.GetString("quantity");
        receipt.TransactionIds.push_back(item.GetString("transaction_id").value());
        receipt.PurchasedItems.push_back(
            {item.GetString("product_id").value(),
             (written ? ParseNumber<std::int32_t>(*written) : item.GetInt("quantity")).value()});
    }
}

}  // namespace Slots
