#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/tasks/Task.h"

namespace Slots {

struct Product;
struct PurchaseReceipt;

// Sells the app store's products.
class IIAPStoreManager {
public:
    virtual ~IIAPStoreManager() = default;

    virtual Engine::Task<std::vector<std::shared_ptr<Product>>> FetchProducts() = 0;

    // Opens the app store's own dialog. The task ends when the backend has credited the purchase. Throws if
    // the product cannot be bought, or if the app store is busy with another purchase.
    virtual Engine::Task<std::shared_ptr<PurchaseReceipt>> InitiatePurchase(
        std::shared_ptr<Product> product) = 0;

    // True after a purchase that the backend may not have booked yet. `FetchProducts` asks it again.
    virtual bool MayHoldPaidPurchase() const { return false; }

    // ---- The app store's answers; called by the `IAPProcessor` only ----

    virtual void Internal_OnProductsRetrievedSucceeded(const std::string& /*json*/) {}
    virtual void Internal_OnProductsRetrievedFailed(const std::string& /*json*/) {}
    virtual void Internal_OnPurchaseSucceeded(const std::string& /*json*/) {}
    virtual void Internal_OnPurchaseFailed(const std::string& /*json*/) {}
    virtual void Internal_OnRestorePurchasesSucceeded(const std::string& /*json*/) {}
    virtual void Internal_OnRestorePurchasesFailed(const std::string& /*json*/) {}
};

}  // namespace Slots
