#pragma once

#include <functional>
#include <map>
#include <mutex>

#include <boost/json/object.hpp>

#include "game/store/purchase/PurchaseContracts.h"

// Validators that do not ask the backend, and so don't credit the player by themselves. A purchase is
// accepted only if the listeners of `EventCreditPurchase` report that they have credited it.
namespace Slots {

class IIAPReceiptValidationHttpHelper;
class IVexelSafeAsyncManager;

// Calls all listeners on the main thread, in the order in which they were added. The result of the last one
// decides.
class CreditingEvent {
public:
    using Handler = std::function<bool(const PurchaseReceipt&)>;

    int Add(Handler handler);  // can be called on any thread; returns the number for `Remove`
    void Remove(int number);

    void Credit(const PurchaseReceipt& receipt);  // throws if the purchase is not credited

private:
    std::mutex _mutex;
    std::map<int, Handler> _handlers;
    int _added = 0;
};

struct ReceiptValidatorOptions {
    ReceiptValidatorOptions() = default;
    explicit ReceiptValidatorOptions(std::string sharedSecret);

    std::string SharedSecret;
};

// Checks the receipt on a worker thread, then lets the listeners credit it on the main thread.
class LocalIAPReceiptValidator : public IIAPReceiptValidator,
                                 public std::enable_shared_from_this<LocalIAPReceiptValidator> {
public:
    ReceiptTask ValidateReceiptTask(std::shared_ptr<StoreTransaction> storeTransaction) override;

protected:
    using Verdict = boost::json::object;

    LocalIAPReceiptValidator(bool isSandBox, std::shared_ptr<IVexelSafeAsyncManager> asyncManager,
                             CreditingEvent& crediting);

    virtual Engine::Task<Verdict> CheckReceiptWithAppStore(std::shared_ptr<StoreTransaction> transaction) = 0;
    // Fills the receipt from the verdict, or throws.
    virtual void ComposePurchaseReceipt(const Verdict& verdict, PurchaseReceipt& receipt) const = 0;

    const bool _isSandBox;

private:
    std::shared_ptr<PurchaseReceipt> Credit(const Verdict& verdict,
                                            const std::shared_ptr<StoreTransaction>& transaction) const;

    // Weak, because the manager keeps the running validations alive.
    const std::weak_ptr<IVexelSafeAsyncManager> _vexelSafeAsyncManager;
    CreditingEvent& _crediting;
};

// Makes no request, because the store's signature is sufficient proof.
class GoogleLocalIAPReceiptValidator : public LocalIAPReceiptValidator {
public:
    static inline CreditingEvent EventCreditPurchase;

    GoogleLocalIAPReceiptValidator(bool isSandBox, std::shared_ptr<IVexelSafeAsyncManager> asyncManager,
                                   std::string base64PublicKey);

private:
    Engine::Task<Verdict> CheckReceiptWithAppStore(std::shared_ptr<StoreTransaction> transaction) override;
    void ComposePurchaseReceipt(const Verdict& verdict, PurchaseReceipt& receipt) const override;

    const std::string _publicKey;
};

class ZaviruLocalIAPReceiptValidator : public LocalIAPReceiptValidator {
public:
    static inline CreditingEvent EventCreditPurchase;

    // Uses the app store's own service if `httpHelper` is null.
    ZaviruLocalIAPReceiptValidator(bool isSandBox, ReceiptValidatorOptions options,
                                   std::shared_ptr<IVexelSafeAsyncManager> asyncManager,
                                   std::shared_ptr<IIAPReceiptValidationHttpHelper> httpHelper = nullptr);

private:
    Engine::Task<Verdict> CheckReceiptWithAppStore(std::shared_ptr<StoreTransaction> transaction) override;
    void ComposePurchaseReceipt(const Verdict& verdict, PurchaseReceipt& receipt) const override;

    const ReceiptValidatorOptions _options;
    const std::shared_ptr<IIAPReceiptValidationHttpHelper> _httpHelper;
};

class IOSLocalIAPReceiptValidator : public LocalIAPReceiptValidator {
public:
    static constexpr int STATUS_OK = 0, STATUS_UNREADABLE_JSON = 21000, STATUS_MALFORMED_RECEIPT = 21002,
                         STATUS_CANT_AUTHENTICATE_RECEIPT = 21003, STATUS_MISMATCH_SHARED_SECRET = 21004,
                         STATUS_SERVER_UNAVAILABLE = 21005, STATUS_SUBSCRIPTION_EXPIRED = 21006,
                         STATUS_TEST_RECEIPT_IN_PROD = 21007, STATUS_PROD_RECEIPT_IN_TEST = 21008,
                         STATUS_COULD_NOT_AUTHORIZE = 21010, STATUS_INTERNAL_ERROR_MIN = 21100,
                         STATUS_INTERNAL_ERROR_MAX = 21199;

    static inline CreditingEvent EventCreditPurchase;

    // Uses the app store's own service if `httpHelper` is null.
    IOSLocalIAPReceiptValidator(bool isSandBox, ReceiptValidatorOptions options,
                                std::shared_ptr<IVexelSafeAsyncManager> asyncManager,
                                std::shared_ptr<IIAPReceiptValidationHttpHelper> httpHelper = nullptr);

private:
    Engine::Task<Verdict> CheckReceiptWithAppStore(std::shared_ptr<StoreTransaction> transaction) override;
    void ComposePurchaseReceipt(const Verdict& verdict, PurchaseReceipt& receipt) const override;

    const ReceiptValidatorOptions _options;
    const std::shared_ptr<IIAPReceiptValidationHttpHelper> _httpHelper;
};

}  // namespace Slots
