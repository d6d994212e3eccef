#pragma once

#include <memory>
#include <stdexcept>
#include <string>
#include <vector>

#include "game/store/purchase/PurchaseReceipt.h"

// The errors with which the store's tasks fail.
namespace Slots {

class StoreError : public std::runtime_error {
public:
    explicit StoreError(const std::string& message = {}, std::exception_ptr innerException = nullptr)
        : runtime_error(message), InnerException(std::move(innerException)) {}

    std::exception_ptr InnerException;  // the cause; may be null
};

#define STORE_ERROR(Name)             \
    struct Name : StoreError {        \
        using StoreError::StoreError; \
    }

// ---- The products ----

STORE_ERROR(CouldNotRetrieveProductIdentifiersFromGameSparksException);
STORE_ERROR(StoreProductsRetrievalException);
STORE_ERROR(ProductDefinitionNullException);

// ---- The app store ----

STORE_ERROR(CouldNotRetrieveCompletionSourceException);  // an answer without a request
STORE_ERROR(ExternalsNotInitializedException);
STORE_ERROR(PurchaseAlreadyInProgressException);
STORE_ERROR(StoreGetPurchasesException);
STORE_ERROR(StorePurchasePaymentCancelledException);  // cancelled by the player
STORE_ERROR(StorePurchasePaymentNotAllowedException);
STORE_ERROR(StorePurchasePaymentInvalidException);
STORE_ERROR(StorePurchaseProductInvalidException);
STORE_ERROR(StorePurchaseOtherException);

// The last cause of a purchase that the app store has taken the money for, if the backend can still book it.
STORE_ERROR(PaidButNotBookedException);

#undef STORE_ERROR

// ---- The receipt, which the backend checks ----

class BaseReceiptValidationException : public StoreError {
public:
    BaseReceiptValidationException(std::vector<std::string> transactionIds,
                                   std::shared_ptr<Slots::StoreTransaction> storeTransaction,
                                   const std::string& message = {}, std::string errorCode = {},
                                   std::exception_ptr innerException = nullptr)
        : StoreError(message, std::move(innerException)),
          TransactionIds(std::move(transactionIds)),
          StoreTransaction(std::move(storeTransaction)),
          ErrorCode(std::move(errorCode)) {}

    std::vector<std::string> TransactionIds;
    std::shared_ptr<Slots::StoreTransaction> StoreTransaction;
    std::string ErrorCode;  // the backend's error code; may be empty
};

#define RECEIPT_ERROR(Name)                                                   \
    class Name : public BaseReceiptValidationException {                      \
        using BaseReceiptValidationException::BaseReceiptValidationException; \
    }

RECEIPT_ERROR(NoMatchingVirtualGoodException);
RECEIPT_ERROR(InvalidReceiptException);
RECEIPT_ERROR(ReceiptValidatorStoreConnectionException);
RECEIPT_ERROR(ReceiptValidatorConfigutationException);
RECEIPT_ERROR(InvalidCredentialsException);
RECEIPT_ERROR(CreditingListenerFailedException);
RECEIPT_ERROR(NoCreditingListenersRegisteredException);

#undef RECEIPT_ERROR

class ReceiptAlreadyProcessedException : public BaseReceiptValidationException {
public:
    using BaseReceiptValidationException::BaseReceiptValidationException;

    // What the player got for it. Empty if the purchase belongs to somebody else, or if nobody knows any
    // more.
    std::vector<PurchasedItemDetail> PurchasedItems;
    std::string CustomData;
};

}  // namespace Slots
