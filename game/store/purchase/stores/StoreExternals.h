#pragma once

#include "game/store/purchase/stores/AbstractIAPStore.h"

// The bridges to the two plugins. Each plugin is created once in a run, by its first bridge. The bridges call
// it on worker threads, one call at a time. A call that throws is reported with the failure message of its
// kind.
namespace Slots {

class GoogleAndroidIAPStoreExternals : public IIAPStoreExternals {
public:
    static constexpr const char *CONSUMABLE = "inapp", *DURABLE = "inapp", *SUBSCRIPTION = "subs";

    explicit GoogleAndroidIAPStoreExternals(const std::string& publicKey);

    void BridgeRetrieveProducts(const std::vector<std::string>& ids,
                                const std::vector<ProductType>& productTypes) override;
    void BridgeRetreivePurchases(const std::string& continuationData) override;
    void BridgePurchase(const std::string& productId, const std::string& customData,
                        ProductType productType) override;
    void BridgeConfirmPurchase(const std::vector<std::string>& data) override;

    static std::string ProductTypeToString(ProductType productType);
};

class ZaviruIAPStoreExternals : public IIAPStoreExternals {
public:
    ZaviruIAPStoreExternals();

    void BridgeRetrieveProducts(const std::vector<std::string>& ids,
                                const std::vector<ProductType>& productTypes) override;
    // "true" for the first page, "false" for the next.
    void BridgeRetreivePurchases(const std::string& continuationData) override;
    void BridgePurchase(const std::string& productId, const std::string& customData,
                        ProductType productType) override;
    void BridgeConfirmPurchase(const std::vector<std::string>& data) override;
};

}  // namespace Slots
