/*
 * Builds the refusals and checks the transaction's type for the validators, so that each error
 * carries the transaction it concerns.
 */
#pragma once

#include "engine/object/Object.h"
#include "game/core/Errors.h"
#include "game/store/purchase/PurchaseReceipt.h"
#include "game/store/purchase/StoreErrors.h"

// Errors that all validators use.
namespace Slots {

template <class Kind = BaseReceiptValidationException>
Kind RefusalOf(const std::shared_ptr<StoreTransaction>& transaction, const std::string& message,
               std::string errorCode = {}, std::exception_ptr innerException = nullptr) {
    // Reads the id from the transaction, which must therefore not be null.
    return Kind({transaction->TransactionId}, transaction, message, std::move(errorCode),
                std::move(innerException));
}

// Throws if the transaction is from another app store.
template <class Kind>
const Kind& TransactionAs(const StoreTransaction& transaction) {
    // The cast is unchecked and relies on this test. The result refers to the argument itself, so
    // it must not outlive the transaction.
    if (Engine::IsExactly<Kind>(transaction)) return static_cast<const Kind&>(transaction);
    const std::string store = std::is_same_v<Kind, GoogleStoreTransaction> ? "Google" : "Zaviru";
    throw ArgumentError("StoreTransaction is not an " + store + "StoreTransaction, cannot validate receipt");
}

}  // namespace Slots
