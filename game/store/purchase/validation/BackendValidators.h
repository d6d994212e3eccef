/*
 * Declares the validators that leave the check of a receipt to the backend. The shared base runs
 * the validation and holds the authorization manager and the sandbox flag, while a subclass for
 * each store builds the request that fits its transactions. The iOS subclass also replaces the
 * choice of error for a refused receipt. The editor validator stands apart from that base and
 * implements the interface directly.
 */
#pragma once

#include "game/store/purchase/PurchaseContracts.h"
#include "services/backend/client/GSRequest.h"

namespace Services {
class BuyVirtualGoodResponse;
}

namespace Slots {

class IAuthorizationManager;

// Sends an app store's receipt to the backend, which checks it and credits the player.
class AbstractGameSparksIAPReceiptValidator
    : public IIAPReceiptValidator,
      public std::enable_shared_from_this<AbstractGameSparksIAPReceiptValidator> {
public:
    // The base derives from std::enable_shared_from_this, so shared_from_this() works only on a
    // validator that a std::shared_ptr owns.
    AbstractGameSparksIAPReceiptValidator(std::shared_ptr<IAuthorizationManager> authorizationManager,
                                          bool isSandBox);

    ReceiptTask ValidateReceiptTask(std::shared_ptr<StoreTransaction> storeTransaction) override;

    // Also used for purchases without an app store.
    static std::shared_ptr<PurchaseReceipt> ComposePurchaseReceipt(
        const Services::BuyVirtualGoodResponse& response, std::shared_ptr<StoreTransaction> storeTransaction);

protected:
    // Returns the error instead of throwing it, so that its type can differ between stores. A
    // subclass without its own version gets the base's choice.
    virtual std::exception_ptr GetExceptionForVerificationErrorId(
        const std::shared_ptr<StoreTransaction>& storeTransaction, const std::string& errors,
        const std::string& verificationError) const;
    // Pure virtual, so a validator for a further store cannot be created until it supplies its own
    // request.
    virtual Services::GSRequest CreateTypedRequest(const StoreTransaction& storeTransaction,
                                                   bool isSandBox) const = 0;

private:
    const std::shared_ptr<IAuthorizationManager> _authorizationManager;
    const bool _isSandBox;
};

class GoogleGameSparksIAPReceiptValidator : public AbstractGameSparksIAPReceiptValidator {
    using AbstractGameSparksIAPReceiptValidator::AbstractGameSparksIAPReceiptValidator;
    // Private here although protected in the base: the base reaches it through virtual dispatch,
    // and callers have no need of it.
    Services::GSRequest CreateTypedRequest(const StoreTransaction& storeTransaction,
                                           bool isSandBox) const override;
};

class ZaviruGameSparksIAPReceiptValidator : public AbstractGameSparksIAPReceiptValidator {
    using AbstractGameSparksIAPReceiptValidator::AbstractGameSparksIAPReceiptValidator;
    Services::GSRequest CreateTypedRequest(const StoreTransaction& storeTransaction,
                                           bool isSandBox) const override;
};

class IOSGameSparksIAPReceiptValidator : public AbstractGameSparksIAPReceiptValidator {
    using AbstractGameSparksIAPReceiptValidator::AbstractGameSparksIAPReceiptValidator;
    std::exception_ptr GetExceptionForVerificationErrorId(
        const std::shared_ptr<StoreTransaction>& storeTransaction, const std::string& errors,
        const std::string& verificationError) const override;
    Services::GSRequest CreateTypedRequest(const StoreTransaction& storeTransaction,
                                           bool isSandBox) const override;
};

// Accepts every receipt, and credits nothing.
struct VexelEditorIAPReceiptValidator : IIAPReceiptValidator {
    ReceiptTask ValidateReceiptTask(std::shared_ptr<StoreTransaction> storeTransaction) override;
};

}  // namespace Slots
