/*
 * Carries the stores' calls to the Google Play and Zaviru plugins. Each bridge class is a thin
 * layer over one global PluginHandle, which owns the plugin, so several bridges of a store share
 * it. A bridge constructor has to run before any call, or the call throws. Calls are checked on
 * the caller's thread and then run on a worker, where a failure is logged and, for most kinds,
 * sent on as a plugin message.
 */
#include "game/store/purchase/stores/StoreExternals.h"

#include <boost/algorithm/string/join.hpp>
#include <boost/algorithm/string/predicate.hpp>

#include "engine/object/OfThisRun.h"
#include "engine/tasks/WorkerPool.h"
#include "game/core/Errors.h"
#include "game/core/logging/Logger.h"
#include "game/store/purchase/StoreErrors.h"
#include "services/stores/IapPlugins.h"

namespace Slots {
namespace {

using Services::GoogleIapPlugin;
using Services::ZaviruIapPlugin;

const Logger bridgeLogger("IAPStoreExternals");

// A kind of call, and the message that reports its failure.
struct PluginCall {
    const char* name;
    // Null for a kind whose failure is only logged, as for confirming a purchase.
    const char* failed;
};
constexpr PluginCall kRetrieveProducts{"BridgeRetrieveProducts", "OnProductsRetrievedFailed"},
    kRetrievePurchases{"BridgeRetreivePurchases", "OnRestorePurchasesFailed"},
    kPurchase{"BridgePurchase", "OnPurchaseFailed"}, kConfirmPurchase{"ConfirmPurchase", nullptr};

// Holds one plugin for the length of a run. The lock guards the plugin and also covers each call
// to it, so creating, calling and forgetting cannot overlap.
template <class Plugin>
class PluginHandle {
public:
    explicit PluginHandle(const char* bridge) : _bridge(bridge) {
        // The callback keeps a bare pointer to this handle, so a handle must outlive the run. The
        // two below are globals for that reason.
        Engine::AtEndOfRun([this] { Forget(); });
    }

    // If creating the plugin throws, the next bridge tries again.
    void Initialize(const std::function<std::shared_ptr<Plugin>()>& instantiate) {
        // Held while the plugin is created, so two bridges starting together cannot create two
        // plugins.
        const std::scoped_lock lock(_lock);
        if (!PluginObject) PluginObject = instantiate();
        // Stays false when the factory returns null, so that later calls throw instead of being
        // dropped.
        initialized = PluginObject != nullptr;
    }

    void Call(PluginCall kind, std::function<void(Plugin&)> call) {
        bridgeLogger.Debug(std::string(_bridge) + " - " + kind.name + " called");
        // Read without the lock, which is why the flag is atomic: a caller does not have to wait
        // for a plugin call in progress.
        if (!initialized)
            throw ExternalsNotInitializedException(std::string(kind.name) + " called before " + _bridge +
                                                   " has been initialized");
        // The work may run after the caller has returned, so the callbacks passed in must own
        // copies of their arguments.
        Engine::WorkerPool::Post([this, kind, call = std::move(call)] {
            try {
                // The mutex is not recursive, so a plugin call must not create a bridge of the
                // same store on this thread.
                const std::scoped_lock lock(_lock);
                // The run may have ended between posting and running. The call is then dropped
                // without a message.
                if (PluginObject) call(*PluginObject);
            } catch (const std::exception& error) {
                bridgeLogger.Error(std::string(kind.name) + " has failed: " + error.what());
                if (kind.failed) Services::PluginMessages::Send(kind.failed, error.what());
            }
        });
    }

private:
    void Forget() {
        // Waits for a plugin call in progress, so the plugin is not released in the middle of it.
        const std::scoped_lock lock(_lock);
        PluginObject = nullptr;
        initialized = false;
    }

    const char* const _bridge;
    std::mutex _lock;
    std::shared_ptr<Plugin> PluginObject;
    std::atomic<bool> initialized = false;
};

PluginHandle<GoogleIapPlugin> googlePlugin("GoogleAndroidIAPStoreExternals");
PluginHandle<ZaviruIapPlugin> zaviruPlugin("ZaviruAndroidIAPStoreExternals");

// Joins {"a", "b"} into "a,b". The bridges call it while building the callback, so an empty list
// throws to the caller and nothing is posted.
std::string JoinedIds(const std::vector<std::string>& ids) {
    if (!ids.empty()) return boost::algorithm::join(ids, ",");
    bridgeLogger.Error("BridgeRetrieveProducts has an invalid parameter.");
    throw ArgumentError("BridgeRetrieveProducts has an invalid parameter. Aborting");
}

}  // namespace

// ---- Google Play ----

GoogleAndroidIAPStoreExternals::GoogleAndroidIAPStoreExternals(const std::string& publicKey) {
    // Capturing the key by reference works because Initialize runs the factory at once or not at
    // all. If the plugin already exists, the key of a later bridge is ignored.
    googlePlugin.Initialize([&] { return GoogleIapPlugin::InstantiateIapPlugin(publicKey); });
}

void GoogleAndroidIAPStoreExternals::BridgeRetrieveProducts(const std::vector<std::string>& ids,
                                                            const std::vector<ProductType>& productTypes) {
    std::vector<std::string> types;
    // Converted before posting, so a bad type throws to the caller. Consumable and Subscription
    // become "inapp,subs".
    std::ranges::transform(productTypes, std::back_inserter(types), ProductTypeToString);
    googlePlugin.Call(kRetrieveProducts, [ids = JoinedIds(ids), types](GoogleIapPlugin& plugin) {
        plugin.retrieveProducts(ids, boost::algorithm::join(types, ","));
    });
}

void GoogleAndroidIAPStoreExternals::BridgeRetreivePurchases(const std::string& continuationData) {
    // Asks for "inapp" only. Durable products share that text and are included, while
    // subscriptions are not.
    googlePlugin.Call(kRetrievePurchases,
                      [=](GoogleIapPlugin& plugin) { plugin.getPurchases(CONSUMABLE, continuationData); });
}

void GoogleAndroidIAPStoreExternals::BridgePurchase(const std::string& productId,
                                                    const std::string& customData, ProductType productType) {
    // Here the type is converted on the worker, so a bad one is reported as OnPurchaseFailed.
    googlePlugin.Call(kPurchase, [=](GoogleIapPlugin& plugin) {
        plugin.purchase(productId, customData, ProductTypeToString(productType));
    });
}

void GoogleAndroidIAPStoreExternals::BridgeConfirmPurchase(const std::vector<std::string>& data) {
    // Each token is a task of its own, so one failure does not stop the rest. An empty list does
    // nothing.
    for (const std::string& token : data)
        googlePlugin.Call(kConfirmPurchase, [=](GoogleIapPlugin& plugin) { plugin.consumePurchase(token); });
}

std::string GoogleAndroidIAPStoreExternals::ProductTypeToString(ProductType productType) {
    switch (productType) {
        case ProductType::Consumable: return CONSUMABLE;
        case ProductType::Durable: return DURABLE;
        case ProductType::Subscription: return SUBSCRIPTION;
    }
    // Reached only by a value outside the enum, such as one cast from a number.
    throw std::out_of_range("productType");
}

// ---- Zaviru Appstore ----

ZaviruIAPStoreExternals::ZaviruIAPStoreExternals() {
    zaviruPlugin.Initialize(ZaviruIapPlugin::InstantiateIapPlugin);
}

void ZaviruIAPStoreExternals::BridgeRetrieveProducts(const std::vector<std::string>& ids,
                                                     const std::vector<ProductType>&) {
    zaviruPlugin.Call(kRetrieveProducts,
                      [ids = JoinedIds(ids)](ZaviruIapPlugin& plugin) { plugin.retrieveProducts(ids); });
}

void ZaviruIAPStoreExternals::BridgeRetreivePurchases(const std::string& continuationData) {
    // Only "false", in any letter case, goes on to the next page. Any other text, even an empty
    // one, starts again from the first.
    const bool reset = !boost::algorithm::iequals(continuationData, "false");
    zaviruPlugin.Call(kRetrievePurchases, [=](ZaviruIapPlugin& plugin) { plugin.getPurchases(reset); });
}

void ZaviruIAPStoreExternals::BridgePurchase(const std::string& productId, const std::string& customData,
                                             ProductType) {
    zaviruPlugin.Call(kPurchase, [=](ZaviruIapPlugin& plugin) { plugin.purchase(productId, customData); });
}

void ZaviruIAPStoreExternals::BridgeConfirmPurchase(const std::vector<std::string>& data) {
    for (const std::string& receiptId : data)
        zaviruPlugin.Call(kConfirmPurchase,
                          [=](ZaviruIapPlugin& plugin) { plugin.consumePurchase(receiptId); });
}

}  // namespace Slots
