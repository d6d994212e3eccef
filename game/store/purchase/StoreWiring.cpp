/*
 * Turns the name of an app store into a set of choices, and installs the purchase services that
 * fit them. `Named` reads the name, and `Install` picks a configuration, a catalog type and a
 * validator type from it, fills in the overrides and then hands the finished configuration to the
 * installer. With the direct option, two validators are chained, so that the app store's check
 * comes before the backend's. The editor gets a store manager of its own, which is built last
 * because its constructor resolves services from the container.
 */
#include "game/store/purchase/StoreWiring.h"

#include "game/backend/data_retrieval/GSCatalogCustomData.h"
#include "game/core/Container.h"
#include "game/core/stores/Secrets.h"
#include "game/core/tasks/VexelSafeAsyncManager.h"
#include "game/state/player/Credit.h"
#include "game/store/purchase/AskAuthorized.h"
#include "game/store/purchase/IAPStoreManager.h"
#include "game/store/purchase/InAppPurchaseInstaller.h"
#include "game/store/purchase/LatePurchases.h"
#include "game/store/purchase/StoreErrors.h"
#include "game/store/purchase/catalog/Catalogs.h"
#include "game/store/purchase/validation/BackendValidators.h"
#include "game/store/purchase/validation/LocalValidators.h"
#include "services/backend/client/GSRequests.h"

namespace Slots {
namespace {

using Validator = std::shared_ptr<IIAPReceiptValidator>;

// Asks the app store directly, and then the backend. Only the backend can credit coins, but a crediting
// listener cannot wait for the backend's reply. So the listener only checks that the app store confirms the
// product that was bought, and the backend books the purchase afterwards.
class DirectThenBackendValidator : public IIAPReceiptValidator {
public:
    // The event is held by reference, so it must outlive this validator. The id that `Add` returns
    // is kept because the destructor needs it to take the listener off again.
    DirectThenBackendValidator(Validator direct, CreditingEvent& crediting, Validator backend)
        : _direct(std::move(direct)),
          _backend(std::move(backend)),
          _crediting(crediting),
          _listener(crediting.Add(IsKnownProduct)) {}
    ~DirectThenBackendValidator() override { _crediting.Remove(_listener); }

    // The second step takes no argument, so the receipt of the direct check is dropped and the
    // caller gets the backend's. The backend and the transaction are captured by value, so the
    // second step does not need this object to be alive still.
    ReceiptTask ValidateReceiptTask(std::shared_ptr<StoreTransaction> storeTransaction) override {
        return ThenTryWith(_direct->ValidateReceiptTask(storeTransaction),
                           [backend = _backend, storeTransaction] {
                               return backend->ValidateReceiptTask(storeTransaction);
                           });
    }

private:
    // For a product with the id "coins", the receipt must list at least one item with the short
    // code "coins". A missing product or definition counts as unknown, which gives false and not
    // an exception. The receipt itself must hold a transaction.
    static bool IsKnownProduct(const PurchaseReceipt& receipt) {
        const auto& product = receipt.StoreTransaction->Product;
        return product && product->Definition &&
               std::ranges::count(receipt.PurchasedItems, product->Definition->Id,
                                  &PurchasedItemDetail::ShortCode) > 0;
    }

    const Validator _direct, _backend;
    CreditingEvent& _crediting;
    const int _listener;
};

// The backend does not accept receipts of the editor's store. So this manager buys the product from the
// backend by its name.
class TestAccountStoreManager : public IAPStoreManager {
public:
    // The base takes its store, catalog and validator from the container at this moment, so they
    // must be bound before the object is created.
    explicit TestAccountStoreManager(const Container& container)
        : IAPStoreManager(container.Resolve<IIAPStore>(), container.Resolve<IIAPCatalog>(),
                          container.Resolve<IIAPReceiptValidator>()),
          _authorization(container.Resolve<IAuthorizationManager>()) {}

    // The base makes the purchase first, and its receipt `free` serves just to pass on the store
    // transaction. The receipt that the caller gets is composed from the backend's answer. The
    // continuations capture what they need by value and do not use `this`.
    ReceiptTask InitiatePurchase(std::shared_ptr<Product> product) override {
        return ThenTryWith(
            IAPStoreManager::InitiatePurchase(product),
            [authorization = _authorization, product](const std::shared_ptr<PurchaseReceipt>& free) {
                Services::BuyVirtualGoodsRequest request;
                request.SetCurrencyType(1).SetQuantity(1).SetShortCode(
                    GSCatalogCustomData::Of(*product).value().ShortCode);
                return ThenTryWith(BookAuthorized(authorization, request),
                                   [free](const Services::GSData& reply) {
                                       const Services::BuyVirtualGoodResponse response(reply);
                                       // The backend reports a refusal inside a normal reply, so
                                       // it has to be turned into an exception here. Otherwise a
                                       // receipt would be composed from a failed purchase.
                                       if (response.HasErrors())
                                           throw StorePurchaseOtherException(response.Errors().Json());
                                       return AbstractGameSparksIAPReceiptValidator::ComposePurchaseReceipt(
                                           response, free->StoreTransaction);
                                   });
            });
    }

private:
    const std::shared_ptr<IAuthorizationManager> _authorization;
};

// Without the direct check, the caller gets the plain backend validator. With it, `arguments` go
// to the constructor of `Direct` after `useSandbox`, and the static crediting event of `Direct`
// gets the listener.
template <class Backend, class Direct, class... DirectArguments>
Validator MakeValidator(const Container& container, bool isDirect, bool useSandbox,
                        DirectArguments... arguments) {
    const auto backend = std::make_shared<Backend>(container.Resolve<IAuthorizationManager>(), useSandbox);
    if (!isDirect) return backend;
    return std::make_shared<DirectThenBackendValidator>(std::make_shared<Direct>(useSandbox, arguments...),
                                                        Direct::EventCreditPurchase, backend);
}

}  // namespace

StoreWiring StoreWiring::Chosen;

// "zaviru-direct" differs from "zaviru" but equals it with the suffix, so the result is the Zaviru
// store with `isDirect` set. The editor is handled apart from the loop, so "editor-direct" is an
// unknown name and throws.
StoreWiring StoreWiring::Named(const std::string& name) {
    if (name == "editor") return {kEditor};
    for (const auto& [known, store] : {std::pair("google", kGoogle), {"zaviru", kZaviru}, {"ios", kIOS}})
        if (name == known || name == known + std::string("-direct")) return {store, name != known};
    throw ArgumentError("the stores are google, zaviru and ios, each also with -direct, and editor");
}

void StoreWiring::Install(Container& container, Engine::SceneObject& persistentObject,
                          const std::string& base64Key, bool useSandbox) const {
    // A `Custom` type goes with an override that is set further down. For example, "zaviru-direct"
    // keeps the GameSparks catalog but has a custom validator, while iOS has custom ones for both,
    // because it borrows the Google configuration.
    const auto catalog = store == kIOS ? CatalogType::Custom : CatalogType::GameSparks;
    const auto validator =
        store == kIOS || isDirect ? ReceiptValidatorType::Custom : ReceiptValidatorType::GameSparks;
    std::shared_ptr<InAppPurchaseConfiguration> configuration;
    if (store == kEditor)
        configuration = std::make_shared<InAppPurchaseConfiguration>(catalog, validator, &persistentObject);
    else if (store == kZaviru)
        configuration =
            std::make_shared<ZaviruAndroidInAppPurchaseConfiguration>(catalog, validator, &persistentObject);
    else
        configuration = std::make_shared<GoogleAndroidInAppPurchaseConfiguration>(
            catalog, validator, base64Key, &persistentObject);
    configuration->UseSandbox = useSandbox;
    configuration->CreditedUnawaited = [](const auto& receipt) {
        Settle();
        TellOfLatePurchase(*receipt);
    };

    const auto pump = container.Resolve<IVexelSafeAsyncManager>();
    const ReceiptValidatorOptions options(TheSecrets().storeSharedSecret);
    // This is a reference, so assigning to it sets the field of the configuration. It stays
    // untouched for the editor and for Google and Zaviru without the direct check; `Named` gives
    // these the GameSparks validator type.
    Validator& own = configuration->InAppPurchaseIapReceiptValidatorOverride;
    // iOS needs its own catalog and validator even without the direct check, so `isDirect` is
    // passed on here. The other two branches are entered just for direct stores and pass true.
    if (store == kIOS) {
        configuration->InAppPurchaseCatalogOverride =
            std::make_shared<IOSGameSparksIAPCatalog>(container.Resolve<IAuthorizationManager>());
        own = MakeValidator<IOSGameSparksIAPReceiptValidator, IOSLocalIAPReceiptValidator>(
            container, isDirect, useSandbox, options, pump);
    } else if (store == kZaviru && isDirect) {
        own = MakeValidator<ZaviruGameSparksIAPReceiptValidator, ZaviruLocalIAPReceiptValidator>(
            container, true, useSandbox, options, pump);
    } else if (store == kGoogle && isDirect) {
        own = MakeValidator<GoogleGameSparksIAPReceiptValidator, GoogleLocalIAPReceiptValidator>(
            container, true, useSandbox, pump, base64Key);
    }

    // The overrides have to be in place by now, since the installer works from this configuration.
    // iOS is installed as "Android" because it uses the Google plugin.
    InAppPurchaseInstaller(configuration, store == kEditor ? "Editor" : "Android").InstallBindings(container);
    // This must follow the installer, because the constructor of the manager resolves the store,
    // the catalog and the validator.
    if (store == kEditor)
        container.Bind<IIAPStoreManager>(std::make_shared<TestAccountStoreManager>(container));
}

}  // namespace Slots
