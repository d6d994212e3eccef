/*
 * Translates between the JSON of the Google plugin and the store's own types, for the request
 * handling in the base class. A purchase and a page of restored purchases both end in
 * `TransactionOf`, which adds the token and signature to the base transaction.
 * `FinishTransactions` later needs that token to confirm the purchase. Error texts are searched
 * for a numeric code that tells a cancelled purchase from an invalid one.
 */
#include "game/store/purchase/stores/GoogleAndroidIAPStore.h"

#include <boost/json.hpp>

#include "engine/object/Object.h"
#include "game/core/Errors.h"
#include "game/core/json/Record.h"
#include "game/core/text/Parse.h"
#include "game/store/purchase/StoreErrors.h"
#include "game/store/purchase/stores/StoreAnswers.h"
#include "game/store/purchase/stores/StoreExternals.h"

namespace Slots {

GoogleAndroidIAPStore::GoogleAndroidIAPStore(const std::string& base64)
    : AbstractIAPStore(std::make_shared<GoogleAndroidIAPStoreExternals>(base64)) {}

void GoogleAndroidIAPStore::FinishTransactions(const PurchaseReceipt& receipt) {
    if (!receipt.StoreTransaction) throw ArgumentError("PurchaseReceipt.StoreTransaction cannot be null");
    // The cast below is unchecked and relies on this test. It asks for the exact type, so a class
    // derived from `GoogleStoreTransaction` is refused as well.
    if (!Engine::IsExactly<GoogleStoreTransaction>(*receipt.StoreTransaction))
        throw ArgumentError(
            "PurchaseReceipt.StoreTransaction is not a GoogleStoreTransaction, cannot finish the "
            "transaction");
    const std::string& token =
        static_cast<const GoogleStoreTransaction&>(*receipt.StoreTransaction).PurchaseToken;
    if (token.empty()) throw ArgumentError("receipt.StoreTransaction.PurchaseToken cannot be null or empty");
    // The bridge gives no answer to this, so returning means that the confirmation was sent, not
    // that the store has accepted it.
    _externals->BridgeConfirmPurchase({token});
}

ProductList GoogleAndroidIAPStore::ParseProducts(const std::string& json) {
    ProductList products;
    for (const AndroidSku& sku : FromJson<std::vector<AndroidSku>>(json)) {
        // The plugin may send the amount as a text or as a number. It is in millionths, so 4990000
        // becomes a price of 4.99. A text that is not a number throws, and the base then fails the
        // whole product query.
        const auto& amount = sku.price_amount_micros;
        const double micros = amount.is_string() ? ParseNumber<double>(amount.get_string()).value()
                                                 : amount.to_number<double>();
        // A type other than the consumable one is taken as a subscription.
        const auto type = sku.type == GoogleAndroidIAPStoreExternals::CONSUMABLE ? ProductType::Consumable
                                                                                 : ProductType::Subscription;
        products.push_back(std::make_shared<Product>(
            std::make_shared<ProductMetadata>(sku.price, sku.title, sku.description, sku.price_currency_code,
                                              micros / 1e6),
            std::make_shared<ProductDefinition>(sku.productId, type)));
    }
    return products;
}

std::shared_ptr<StoreTransaction> GoogleAndroidIAPStore::ParsePurchaseResult(const std::string& json) {
    // The receipt is JSON text inside the JSON answer, so it takes a second parse. The text itself
    // is passed on unchanged next to its signature, since a signature fits only the exact text
    // that was signed.
    const auto answer = FromJson<AndroidPurchaseResponse>(json);
    return TransactionOf(FromJson<AndroidPurchaseData>(answer.receipt), answer.receipt, answer.dataSignature,
                         answer.customData);
}

RestorePurchasesResult GoogleAndroidIAPStore::ParseRestorePurchasesResult(const std::string& json) {
    const auto answer = FromJson<AndroidPurchasesResponse>(json);
    // There are more pages if a token is present. A token that is present but empty still sets
    // `hasMore`; the base logs that case and ends the restore.
    RestorePurchasesResult page{
        {}, answer.continuationToken.has_value(), answer.continuationToken.value_or("")};
    // Items and signatures are matched by index, and a missing signature throws, which fails the
    // restore. The custom data is looked up by the purchase's developer payload instead.
    for (std::size_t i = 0; i < answer.items.size(); ++i) {
        const auto data = FromJson<AndroidPurchaseData>(answer.items[i]);
        page.transactions.push_back(TransactionOf(data, answer.items[i], answer.signatures.at(i),
                                                  FindCustomData(answer.customData, data.developerPayload)));
    }
    return page;
}

std::shared_ptr<StoreTransaction> GoogleAndroidIAPStore::TransactionOf(const AndroidPurchaseData& data,
                                                                       const std::string& receipt,
                                                                       const std::string& signature,
                                                                       const std::string& customData) {
    auto transaction = std::make_shared<GoogleStoreTransaction>();
    // This has to come first. The custom data was written before the purchase with a null
    // transaction id and receipt, and reading it would overwrite the values set below. If it is
    // missing, the developer payload stands in as the `KVNTransactionId`.
    ReadCustomData(*transaction, customData, data.developerPayload,
                   {data.productId, ProductType::Consumable, {}});
    transaction->TransactionId = data.orderId;
    transaction->Receipt = receipt;
    transaction->PurchaseToken = data.purchaseToken;
    transaction->Signature = signature;
    return transaction;
}

std::exception_ptr GoogleAndroidIAPStore::ParsePurchaseError(const std::string& text) {
    constexpr std::string_view kMark = "Error: ";
    // Marks that no digits follow are skipped: in "Error: failed, Error: 7" the first gives an
    // empty code and the second gives "7". If the digits reach the end of the text, the search
    // finds no end and the rest of the text is taken.
    for (auto at = text.find(kMark); at != std::string::npos; at = text.find(kMark, at + 1)) {
        const auto first = at + kMark.size();
        const std::string code = text.substr(first, text.find_first_not_of("0123456789", first) - first);
        if (code.empty()) continue;
        if (ParseNumber<int>(code) == BILLING_RESPONSE_RESULT_USER_CANCELED)
            return std::make_exception_ptr(
                StorePurchasePaymentCancelledException("User cancelled a purchase"));
        return std::make_exception_ptr(
            StorePurchasePaymentInvalidException("Invalid payment parameters, errorCode: " + code));
    }
    // Without a numeric code the whole text is kept, so that the reason can still be read from the
    // exception.
    return std::make_exception_ptr(StorePurchaseOtherException(text));
}

}  // namespace Slots
