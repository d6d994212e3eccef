#pragma once

#include <memory>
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

    // From the app store's own dialog until the backend has credited it.
    virtual Engine::Task<std::shared_ptr<PurchaseReceipt>> InitiatePurchase(
        std::shared_ptr<Product> product) = 0;
};

}  // namespace Slots
