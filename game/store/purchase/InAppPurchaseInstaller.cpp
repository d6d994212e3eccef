/*
 * Chooses the parts for purchases by platform and puts them into the container. The settings are
 * checked first, then the platform's branch binds store, catalogue and validator. The manager is
 * built from whatever the container resolves after that, and the scene component gets the manager
 * last. This order must stay, because each step resolves what earlier ones have bound.
 */
#include "game/store/purchase/InAppPurchaseInstaller.h"

#include "engine/scene/Scenes.h"
#include "game/core/Container.h"
#include "game/core/Errors.h"
#include "game/core/rest/IAuthorizationManager.h"
#include "game/store/purchase/IAPProcessor.h"
#include "game/store/purchase/IAPStoreManager.h"
#include "game/store/purchase/catalog/Catalogs.h"
#include "game/store/purchase/stores/GoogleAndroidIAPStore.h"
#include "game/store/purchase/stores/VexelEditorIAPStore.h"
#include "game/store/purchase/stores/ZaviruIAPStore.h"
#include "game/store/purchase/validation/BackendValidators.h"

namespace Slots {

void InAppPurchaseInstaller::InstallBindings(Container& container) {
    _configuration->ValidateAtWireTime();

    // "iOS" passes through these branches without binding a part, so the calls of `Resolve` below
    // then rely on bindings made earlier.
    if (_platform == "Editor")
        Wire<IOSGameSparksIAPCatalog>(
            container, [] { return std::make_shared<VexelEditorIAPStore>(); },
            [] { return std::make_shared<VexelEditorIAPReceiptValidator>(); });
    else if (_platform == "Android")
        WireAndroid(container);
    else if (_platform != "iOS")
        throw ArgumentError("Platform not " + _platform + " supported");

    // The three parts are resolved only if no manager is bound yet. The manager must be owned by a
    // shared pointer, since it derives from `enable_shared_from_this`.
    if (!container.IsBound<IIAPStoreManager>())
        container.Bind<IIAPStoreManager>(std::make_shared<IAPStoreManager>(
            container.Resolve<IIAPStore>(), container.Resolve<IIAPCatalog>(),
            container.Resolve<IIAPReceiptValidator>(), _configuration->CreditedUnawaited));

    Engine::TheScenes()
        .Persistent()
        .AddChild("IAPProcessor")
        .Add<IAPProcessor>()
        .SetManager(container.Resolve<IIAPStoreManager>());
}

void InAppPurchaseInstaller::WireAndroid(Container& container) const {
    // Resolved only when a validator is really made, so a validator that is configured or already
    // bound does not ask for it.
    const auto authorization = [&] { return container.Resolve<IAuthorizationManager>(); };
    const bool isSandbox = _configuration->UseSandbox;

    // The class of the configuration selects the app store. A plain `InAppPurchaseConfiguration`
    // is refused on Android, even if it overrides all three parts.
    if (const auto* google =
            dynamic_cast<const GoogleAndroidInAppPurchaseConfiguration*>(_configuration.get())) {
        // The key is demanded even if a store override means that it will not be used.
        if (google->Base64Secret.empty())
            throw ArgumentNullError(
                "Base64Secret passed in GoogleAndroidInAppPurchaseConfiguration cannot be null");
        // Capturing by reference is enough here, because `Wire` calls these functions before it
        // returns, while the locals still exist.
        Wire<GoogleGameSparksIAPCatalog>(
            container, [&] { return std::make_shared<GoogleAndroidIAPStore>(google->Base64Secret); },
            [&] {
                return std::make_shared<GoogleGameSparksIAPReceiptValidator>(authorization(), isSandbox);
            });
    } else if (dynamic_cast<const ZaviruAndroidInAppPurchaseConfiguration*>(_configuration.get())) {
        Wire<ZaviruGameSparksIAPCatalog>(
            container, [] { return std::make_shared<ZaviruIAPStore>(); },
            [&] {
                return std::make_shared<ZaviruGameSparksIAPReceiptValidator>(authorization(), isSandbox);
            });
    } else {
        throw ArgumentError("Invalid InAppPurchaseCnfiguration provided for Android Platform");
    }
}

// Creates the platform's own parts only if no others are configured.
template <class Catalog>
void InAppPurchaseInstaller::Wire(
    Container& container, std::function<std::shared_ptr<IIAPStore>()> makeStore,
    std::function<std::shared_ptr<IIAPReceiptValidator>()> makeValidator) const {
    // The order of preference is an existing binding, then the configured object, then a new one.
    // `make` runs only if the first two are absent. `Contract` is deduced from the pointer type of
    // `given`, so the type of the override's field decides which interface is bound.
    const auto bind = [&]<class Contract>(const std::shared_ptr<Contract>& given, const auto& make) {
        if (!container.IsBound<Contract>()) container.Bind<Contract>(given ? given : make());
    };
    bind(_configuration->InAppPurchaseStoreOverride, makeStore);
    bind(_configuration->InAppPurchaseCatalogOverride,
         [&] { return std::make_shared<Catalog>(container.Resolve<IAuthorizationManager>()); });
    bind(_configuration->InAppPurchaseIapReceiptValidatorOverride, makeValidator);
}

}  // namespace Slots
