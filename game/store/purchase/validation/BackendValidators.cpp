/*
 * Checks purchases with the game's backend. ValidateReceiptTask has the subclass build a buy
 * request for its store, sends it through BookAuthorized, and reads the reply into either a
 * PurchaseReceipt or an exception that tells why the purchase was refused. Describing adds the
 * shared price and id fields to each request. The editor's validator skips all of this and accepts
 * at once.
 */
#include "game/store/purchase/validation/BackendValidators.h"

#include "game/core/logging/Logger.h"
#include "game/core/text/Format.h"
#include "game/store/purchase/AskAuthorized.h"
#include "game/store/purchase/validation/Refusals.h"
#include "services/backend/client/GSRequests.h"

namespace Slots {
namespace {

using Services::GSRequest;

const Logger backendValidatorLogger("GameSparksIAPReceiptValidator");

constexpr int kSecondsForValidation = 20;

// Adds the fields that every buy request has in common.
template <class Request>
GSRequest Describing(const StoreTransaction& transaction, Request request) {
    boost::json::object data;
    // Empty values are left out, so the backend sees a missing field and not an empty text.
    if (!transaction.KVNTransactionId.empty()) data["KVNTransactionId"] = transaction.KVNTransactionId;
    // A transaction may have no product, and a product no metadata. Both cases leave out currency
    // and price.
    if (const auto metadata = transaction.Product ? transaction.Product->Metadata : nullptr) {
        if (!metadata->IsoCurrencyCode.empty()) data["IsoCurrencyCode"] = metadata->IsoCurrencyCode;
        const std::string& price = metadata->LocalizedPriceString;
        // The store's own price text comes first, and the number is turned into text only when
        // that is empty.
        data["LocalizedPrice"] = price.empty() ? ToText(metadata->LocalizedPrice) : price;
    }
    return request.SetScriptData(data).SetMaxResponseTimeInSeconds(kSecondsForValidation);
}

// Builds the refusal for a receipt that was booked before, and adds what was booked then. With
// {"booked": {"shortCode": "gems"}} in the errors, the refusal lists one "gems" and keeps the
// booked object as custom data. Without "booked" it holds only the usual fields.
std::exception_ptr AlreadyProcessed(const std::shared_ptr<StoreTransaction>& transaction,
                                    const std::string& errors, const std::string& code) {
    auto refusal = RefusalOf<ReceiptAlreadyProcessedException>(transaction, errors, code);
    if (const auto booked = Services::GSData::Parse(errors).GetGSData("booked")) {
        // The quantity is fixed at 1, and a missing short code becomes an empty text.
        refusal.PurchasedItems = {{booked.GetString("shortCode").value_or(""), 1}};
        refusal.CustomData = booked.Json();
    }
    return std::make_exception_ptr(std::move(refusal));
}

}  // namespace

AbstractGameSparksIAPReceiptValidator::AbstractGameSparksIAPReceiptValidator(
    std::shared_ptr<IAuthorizationManager> authorizationManager, bool isSandBox)
    : _authorizationManager(std::move(authorizationManager)), _isSandBox(isSandBox) {
    // Tests the member, because the parameter has already been moved from.
    if (!_authorizationManager)
        throw ArgumentNullError("authorizationManager", "authorizationManager cannot be null");
}

ReceiptTask AbstractGameSparksIAPReceiptValidator::ValidateReceiptTask(
    std::shared_ptr<StoreTransaction> storeTransaction) {
    // Thrown to the caller directly, before there is a task.
    if (!storeTransaction) throw ArgumentNullError("storeTransaction", "StoreTransaction cannot be null");
    backendValidatorLogger.Debug("Receipt Validator begain validation for receipt : " +
                                 storeTransaction->TransactionId);

    // Holding self keeps the validator alive until the reply comes. It also means that the
    // validator must be owned by a shared_ptr, or shared_from_this throws.
    const auto read = [self = shared_from_this(), storeTransaction](const Services::GSData& reply) {
        const Services::BuyVirtualGoodResponse response(reply);
        const std::string& order = storeTransaction->TransactionId;
        if (response.HasErrors()) {
            const std::string errors = response.Errors().Json();
            backendValidatorLogger.Error("Gamespark's validate receipt response had errors! Errors : " +
                                         errors + " for receipt: " + order);
            // The lookup is virtual, so a store can give a code its own meaning, as the iOS
            // validator does. A missing code is passed on as an empty text.
            std::rethrow_exception(self->GetExceptionForVerificationErrorId(
                storeTransaction, errors, response.Errors().GetString("verificationError").value_or("")));
        }
        // A reply without errors is still refused when it has no ids, since finishing the purchase
        // needs them: ZaviruIAPStore throws on an empty list.
        if (response.TransactionIds().empty()) {
            backendValidatorLogger.Error(
                "Gamespark's validate receipt response did not include any transactionIds");
            throw RefusalOf(storeTransaction,
                            "GameSparks response had no transaction ids. Receipt: " + order);
        }
        const auto receipt = ComposePurchaseReceipt(response, storeTransaction);
        receipt->isSandbox = self->_isSandBox;
        return receipt;
    };
    // The request is built before BookAuthorized is entered, so a transaction with missing fields
    // throws to the caller and nothing is sent.
    return ThenTryWith(
        BookAuthorized(_authorizationManager, CreateTypedRequest(*storeTransaction, _isSandBox)), read);
}

std::shared_ptr<PurchaseReceipt> AbstractGameSparksIAPReceiptValidator::ComposePurchaseReceipt(
    const Services::BuyVirtualGoodResponse& response, std::shared_ptr<StoreTransaction> storeTransaction) {
    auto receipt = std::make_shared<PurchaseReceipt>();
    receipt->StoreTransaction = std::move(storeTransaction);
    // These ids come from the backend's reply and not from the store transaction. They are the
    // ones that FinishTransactions works with.
    receipt->TransactionIds = response.TransactionIds();
    // CustomData keeps its default when the reply has no script data.
    if (response.ScriptData()) receipt->CustomData = response.ScriptData().Json();
    for (const auto& item : response.BoughtItems())
        receipt->PurchasedItems.push_back({item.ShortCode.value_or(""), item.Quantity});
    return receipt;
}

std::exception_ptr AbstractGameSparksIAPReceiptValidator::GetExceptionForVerificationErrorId(
    const std::shared_ptr<StoreTransaction>& storeTransaction, const std::string& errors,
    const std::string& verificationError) const {
    // The kind cannot be deduced from an argument, which is why the calls below spell out
    // operator().
    const auto as = [&]<class Kind>() {
        return std::make_exception_ptr(RefusalOf<Kind>(storeTransaction, errors, verificationError));
    };
    if (verificationError == "1") return as.operator()<NoMatchingVirtualGoodException>();
    if (verificationError == "2") return as.operator()<InvalidReceiptException>();
    if (verificationError == "3") return as.operator()<ReceiptValidatorStoreConnectionException>();
    if (verificationError == "4") return as.operator()<ReceiptValidatorConfigutationException>();
    // Handled apart from the others, because this refusal also carries the items booked earlier.
    if (verificationError == "5") return AlreadyProcessed(storeTransaction, errors, verificationError);
    // Catches every other code: both "9" and an empty text end here.
    return as.operator()<BaseReceiptValidationException>();
}

// ---- The requests of the app stores ----

GSRequest GoogleGameSparksIAPReceiptValidator::CreateTypedRequest(const StoreTransaction& storeTransaction,
                                                                  bool) const {
    const auto& google = TransactionAs<GoogleStoreTransaction>(storeTransaction);
    // The receipt and its signature are checked together, as the backend needs both to verify the
    // purchase.
    if (google.Receipt.empty()) throw ArgumentError("StoreTransaction.Receipt cannot be null");
    if (google.Signature.empty()) throw ArgumentError("StoreTransaction.Signature cannot be null");
    // The receipt goes out unchanged, because a signature does not match a reformatted text.
    return Describing(
        google,
        Services::GooglePlayBuyGoodsRequest().SetSignedData(google.Receipt).SetSignature(google.Signature));
}

GSRequest ZaviruGameSparksIAPReceiptValidator::CreateTypedRequest(const StoreTransaction& storeTransaction,
                                                                  bool) const {
    const auto& zaviru = TransactionAs<ZaviruStoreTransaction>(storeTransaction);
    // UserData is optional, so its presence is tested before the user id is read.
    if (!zaviru.UserData || zaviru.UserData->UserId.empty())
        throw ArgumentError("StoreTransaction.UserData.UserId cannot be null");
    // ZaviruIAPStore stores the receipt id as the transaction id, so that is what is sent here.
    // The receipt's JSON is not part of the request.
    return Describing(zaviru, Services::ZaviruBuyGoodsRequest()
                                  .SetZaviruUserId(zaviru.UserData->UserId)
                                  .SetReceiptId(zaviru.TransactionId));
}

GSRequest IOSGameSparksIAPReceiptValidator::CreateTypedRequest(const StoreTransaction& storeTransaction,
                                                               bool isSandBox) const {
    // The only request here that passes on the sandbox flag; the Google and Zaviru ones ignore it.
    return Describing(storeTransaction, Services::IOSBuyGoodsRequest().SetSandbox(isSandBox).SetReceipt(
                                            storeTransaction.Receipt));
}

std::exception_ptr IOSGameSparksIAPReceiptValidator::GetExceptionForVerificationErrorId(
    const std::shared_ptr<StoreTransaction>& storeTransaction, const std::string& errors,
    const std::string& verificationError) const {
    // For this store "4" gives the default kind of refusal and not the configuration exception.
    // The other codes keep their shared meaning.
    if (verificationError == "4")
        return std::make_exception_ptr(RefusalOf(storeTransaction, errors, verificationError));
    return AbstractGameSparksIAPReceiptValidator::GetExceptionForVerificationErrorId(storeTransaction, errors,
                                                                                     verificationError);
}

ReceiptTask VexelEditorIAPReceiptValidator::ValidateReceiptTask(
    std::shared_ptr<StoreTransaction> storeTransaction) {
    backendValidatorLogger.Debug("VexelEditorIAPReceiptValidator begain to validate a receipt");
    auto receipt = std::make_shared<PurchaseReceipt>();
    receipt->StoreTransaction = std::move(storeTransaction);
    // A fixed id keeps the list from being empty, so the editor store has something to log when it
    // finishes the purchase.
    receipt->TransactionIds = {"editor transaction id"};
    return ReceiptTask::Completed(std::move(receipt));
}

}  // namespace Slots
