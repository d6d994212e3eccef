/*
 * Imitates an app store without any plugin, so that the purchase flow can run in the editor.
 * Products and purchases are made up on the spot and returned as tasks that are already complete.
 * The answers that a plugin would send are therefore not expected, and are logged as errors.
 */
#include "game/store/purchase/stores/VexelEditorIAPStore.h"

#include "game/core/logging/Logger.h"
#include "game/core/text/Guid.h"
#include "game/store/purchase/stores/AbstractIAPStore.h"

namespace Slots {

static const Logger editorStoreLogger("VexelEditorIAPStore");

Engine::Task<ProductList> VexelEditorIAPStore::RetrieveProductsTask(const ProductDefinitions& definitions) {
    AbstractIAPStore::WithoutCollisions(definitions);  // called only because it logs duplicate ids
    ProductList products;
    // Goes through the original definitions, so a duplicate id yields two products.
    for (const auto& definition : definitions)
        products.push_back(std::make_shared<Product>(
            std::make_shared<ProductMetadata>("0.00", "title", "description", "iso country code", 0.),
            definition));
    return Engine::Task<ProductList>::Completed(std::move(products));
}

TransactionTask VexelEditorIAPStore::Purchase(std::shared_ptr<Product>, const std::string&) {
    editorStoreLogger.Debug("VexelEditorIAPStore began to purchase a product");
    // The product and the transaction id passed in are not used, and the result does not carry
    // them.
    return TransactionTask::Completed(ParsePurchaseResult({}));
}

void VexelEditorIAPStore::FinishTransactions(const PurchaseReceipt& receipt) {
    for (const std::string& id : receipt.TransactionIds)
        editorStoreLogger.Debug("VexelEditorIAPStore finished the transaction with id: " + id);
}

std::shared_ptr<StoreTransaction> VexelEditorIAPStore::ParsePurchaseResult(const std::string&) {
    auto transaction = std::make_shared<StoreTransaction>();
    // A new id each time keeps repeated purchases apart.
    transaction->TransactionId = Guid::NewGuid().Text();
    transaction->Receipt = "APossiblyFakeReceiptString";
    return transaction;
}

// Only logs and returns, whereas NotImplemented throws.
void VexelEditorIAPStore::Unexpected(const std::string& answer) {
    editorStoreLogger.Error(answer + " should not be called from VexelEditorIAPStore");
}

void VexelEditorIAPStore::NotImplemented() {
    throw std::logic_error("VexelEditorIAPStore holds no purchases");
}

}  // namespace Slots
