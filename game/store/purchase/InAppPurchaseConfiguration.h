#pragma once

#include <functional>
#include <memory>
#include <string>

#include "engine/scene/SceneObject.h"

namespace Slots {

class IIAPCatalog;
class IIAPReceiptValidator;
class IIAPStore;

// Who knows the products, and who checks the receipts: the backend, or somebody whom the game provides.
enum class CatalogType { GameSparks, Custom };
enum class ReceiptValidatorType { GameSparks, Custom };

// What the game decides about buying with real money.
struct InAppPurchaseConfiguration {
    InAppPurchaseConfiguration(Slots::CatalogType catalogType,
                               Slots::ReceiptValidatorType receiptValidatorType,
                               Engine::SceneObject* persistentObject)
        : CatalogType(catalogType),
          ReceiptValidatorType(receiptValidatorType),
          PersistentObjectToAttachComponent(persistentObject) {}
    virtual ~InAppPurchaseConfiguration() = default;

    void ValidateAtWireTime() const;  // throws what does not go together

    Slots::CatalogType CatalogType;
    Slots::ReceiptValidatorType ReceiptValidatorType;
    Engine::Ref<Engine::SceneObject> PersistentObjectToAttachComponent;
    bool UseSandbox = false;  // receipts of the app store's test environment

    std::shared_ptr<IIAPStore> InAppPurchaseStoreOverride;  // in place of the platform's own
    // For the type `Custom`.
    std::shared_ptr<IIAPCatalog> InAppPurchaseCatalogOverride;
    std::shared_ptr<IIAPReceiptValidator> InAppPurchaseIapReceiptValidatorOverride;

    std::function<void()> CreditedUnawaited;  // hears of restored purchases, which nobody has waited for
};

struct GoogleAndroidInAppPurchaseConfiguration : InAppPurchaseConfiguration {
    GoogleAndroidInAppPurchaseConfiguration(Slots::CatalogType catalogType,
                                            Slots::ReceiptValidatorType receiptValidatorType,
                                            std::string base64Secret, Engine::SceneObject* persistentObject)
        : InAppPurchaseConfiguration(catalogType, receiptValidatorType, persistentObject),
          Base64Secret(std::move(base64Secret)) {}

    std::string Base64Secret;  // the app store's public key: it signs every purchase
};

struct ZaviruAndroidInAppPurchaseConfiguration : InAppPurchaseConfiguration {
    using InAppPurchaseConfiguration::InAppPurchaseConfiguration;
};

}  // namespace Slots
