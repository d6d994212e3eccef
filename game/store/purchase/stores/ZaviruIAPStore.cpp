/*
 * Reads the Zaviru plugin's JSON answers into the shared product and transaction types, and turns
 * its error texts into exceptions. A new purchase and a restored one both pass through
 * TransactionOf, which keeps the receipt id as the transaction id. FinishTransactions later sends
 * such ids back through the bridge to consume the purchases.
 */
#include "game/store/purchase/stores/ZaviruIAPStore.h"

#include <boost/algorithm/string/erase.hpp>

#include "game/core/Errors.h"
#include "game/core/json/Record.h"
#include "game/core/text/Guid.h"
#include "game/core/text/Parse.h"
#include "game/store/purchase/StoreErrors.h"
#include "game/store/purchase/stores/StoreAnswers.h"
#include "game/store/purchase/stores/StoreExternals.h"

namespace Slots {

// Each store gets a new bridge, but all these bridges share one plugin.
ZaviruIAPStore::ZaviruIAPStore() : AbstractIAPStore(std::make_shared<ZaviruIAPStoreExternals>()) {}

void ZaviruIAPStore::FinishTransactions(const PurchaseReceipt& receipt) {
    // Without this check an empty list would pass unnoticed, since the bridge just loops over the
    // ids.
    if (receipt.TransactionIds.empty()) throw ArgumentError("receipt.TransactionIds cannot be null or empty");
    _externals->BridgeConfirmPurchase(receipt.TransactionIds);
}

// This store does not report a currency, so the marketplace is used instead.
ProductList ZaviruIAPStore::ParseProducts(const std::string& json) {
    const auto answer = FromJson<ZaviruProductsResponse>(json);
    ProductList products;
    for (const auto& [id, product] : answer.products.Entries()) {
        std::string digits = product.price;
        // Keeps digits and points only, so "$1,299.50" becomes "1299.50".
        std::erase_if(digits, [](char letter) { return letter != '.' && (letter < '0' || letter > '9'); });
        // The sku inside the product is used as its id, and the key of the map is ignored. If the
        // price yields no number, value() throws and the whole list fails.
        products.push_back(std::make_shared<Product>(
            std::make_shared<ProductMetadata>(product.price, product.title, product.description,
                                              answer.userData.marketplace,
                                              ParseNumber<double>(digits).value()),
            std::make_shared<ProductDefinition>(product.sku, ProductTypeFromString(product.productType))));
    }
    return products;
}

std::shared_ptr<StoreTransaction> ZaviruIAPStore::ParsePurchaseResult(const std::string& json) {
    const auto answer = FromJson<ZaviruPurchaseResponse>(json);
    // Required for a new purchase only. A restored one may lack it, and FindCustomData then gives
    // an empty text.
    if (answer.customData.empty()) throw JsonError("the purchase has no custom data");
    return TransactionOf(answer, answer.userData, answer.customData, json);
}

RestorePurchasesResult ZaviruIAPStore::ParseRestorePurchasesResult(const std::string& json) {
    const auto answer = FromJson<ZaviruPurchasesResponse>(json);
    // The last field is the text for the next request, which the bridge reads as its reset flag.
    // With hasMore true it is "false", so the next page follows; otherwise "true" starts from the
    // beginning.
    RestorePurchasesResult page{{}, answer.hasMore, answer.hasMore ? "false" : "true"};
    // Every transaction of a page keeps the JSON of the whole page as its receipt.
    for (const ZaviruReceipt& receipt : answer.receipts)
        page.transactions.push_back(TransactionOf(
            receipt, answer.userData, FindCustomData(answer.customData, receipt.receiptId), json));
    return page;
}

std::shared_ptr<StoreTransaction> ZaviruIAPStore::TransactionOf(const ZaviruReceipt& receipt,
                                                                const ZaviruUserData& user,
                                                                const std::string& customData,
                                                                const std::string& answer) {
    auto transaction = std::make_shared<ZaviruStoreTransaction>();
    // An unknown product type throws here, which on restoring fails the whole page.
    ReadCustomData(*transaction, customData, std::string(Guid::NewGuid().Text()),
                   {receipt.sku, ProductTypeFromString(receipt.productType), {}});
    transaction->PurchaseToken = receipt.purchaseToken;
    transaction->TransactionId = receipt.receiptId;
    transaction->Receipt = answer;
    transaction->UserData = {user.userId, user.marketplace};
    // Fills gaps only: a currency that the product already has is kept, and the marketplace is
    // used when there is none.
    if (const auto& product = transaction->Product) {
        if (!product->Metadata) product->Metadata = std::make_shared<ProductMetadata>();
        if (product->Metadata->IsoCurrencyCode.empty()) product->Metadata->IsoCurrencyCode = user.marketplace;
    }
    return transaction;
}

std::exception_ptr ZaviruIAPStore::ParsePurchaseError(const std::string& text) {
    // "Error: INVALID_SKU" becomes "INVALID_SKU" and gives the invalid product exception. The
    // comparisons are exact, and any other status ends as StorePurchaseOtherException.
    const std::string status = boost::algorithm::erase_all_copy(text, "Error: ");
    if (status == "ALREADY_PURCHASED" || status == "NOT_SUPPORTED")
        return std::make_exception_ptr(StorePurchasePaymentNotAllowedException(status));
    if (status == "INVALID_SKU") return std::make_exception_ptr(StorePurchaseProductInvalidException(status));
    return std::make_exception_ptr(StorePurchaseOtherException(status));
}

// A missing type counts as consumable. Letter case matters, so "consumable" throws.
ProductType ZaviruIAPStore::ProductTypeFromString(const std::string& text) {
    if (text.empty() || text == "CONSUMABLE") return ProductType::Consumable;
    if (text == "ENTITLED") return ProductType::Durable;
    if (text == "SUBSCRIPTION") return ProductType::Subscription;
    throw ArgumentError("Invalid product type received " + text);
}

}  // namespace Slots
