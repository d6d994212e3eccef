#pragma once

#include "game/store/purchase/stores/AbstractIAPStore.h"

// The bridges to the two plugins. Each plugin is made once in a run, by the first bridge to it. Its calls are
// made on workers, one at a time; one that fails there is answered with the failure of its kind.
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
    void BridgeRetreivePurchases(const std::string& continuationData) override;  // "false": the next page
    void BridgePurchase(const std::string& productId, const std::string& customData,
                        ProductType productType) override;
    void BridgeConfirmPurchase(const std::vector<std::string>& data) override;
};

void ForgetStorePlugins();  // as at a new start

}  // namespace Slots
