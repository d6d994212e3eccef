#pragma once

#include <functional>
#include <memory>
#include <string>

#include "engine/scene/SceneObject.h"
#include "game/store/purchase/PurchaseContracts.h"

namespace Slots {

class IIAPCatalog;
class IIAPReceiptValidator;
class IIAPStore;

// Whether the backend provides the products and checks the receipts, or an object of the game's own.
enum class CatalogType { GameSparks, Custom };
enum class ReceiptValidatorType { GameSparks, Custom };

// The game's settings for purchases with real money.
struct InAppPurchaseConfiguration {
    InAppPurchaseConfiguration(Slots::CatalogType catalogType,
                               Slots::ReceiptValidatorType receiptValidatorType,
                               Engine::SceneObject* persistentObject)
        : CatalogType(catalogType),
          ReceiptValidatorType(receiptValidatorType),
          PersistentObjectToAttachComponent(persistentObject) {}
    virtual ~InAppPurchaseConfiguration() = default;

    void ValidateAtWireTime() const;  // throws if the settings contradict each other

    Slots::CatalogType CatalogType;
    Slots::ReceiptValidatorType ReceiptValidatorType;
    Engine::Ref<Engine::SceneObject> PersistentObjectToAttachComponent;
    bool UseSandbox = false;  // accept receipts of the app store's test environment

    std::shared_ptr<IIAPStore> InAppPurchaseStoreOverride;  // replaces the platform's own store
    // Required for the type `Custom`.
    std::shared_ptr<IIAPCatalog> InAppPurchaseCatalogOverride;
    std::shared_ptr<IIAPReceiptValidator> InAppPurchaseIapReceiptValidatorOverride;

    CreditedListener CreditedUnawaited;  // called for restored purchases, which no caller waits for
};

struct GoogleAndroidInAppPurchaseConfiguration : InAppPurchaseConfiguration {
    GoogleAndroidInAppPurchaseConfiguration(Slots::CatalogType catalogType,
                                            Slots::ReceiptValidatorType receiptValidatorType,
                                            std::string base64Secret, Engine::SceneObject* persistentObject)
        : InAppPurchaseConfiguration(catalogType, receiptValidatorType, persistentObject),
          Base64Secret(std::move(base64Secret)) {}

    std::string Base64Secret;  // the app store's public key, which verifies the signature of every purchase
};

struct ZaviruAndroidInAppPurchaseConfiguration : InAppPurchaseConfiguration {
    using InAppPurchaseConfiguration::InAppPurchaseConfiguration;
};

}  // namespace Slots
