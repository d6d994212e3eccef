#include "game/state/GlobalData.h"

#include <boost/json.hpp>

#include "engine/object/Described.h"
#include "engine/object/Log.h"
#include "engine/tasks/MainThread.h"
#include "game/analytics/AnalyticsDispatcher.h"
#include "game/backend/GSUtils.h"
#include "game/core/collections/Lists.h"
#include "game/core/json/Record.h"
#include "game/core/tasks/VexelSafeAsyncManager.h"
#include "game/core/text/Format.h"
#include "game/core/text/Versions.h"
#include "game/state/SlotsGlobals.h"
#include "game/state/player/Credit.h"
#include "game/state/store/Product.h"
#include "game/store/IIAPStoreManager.h"
#include "game/ui/SlotsUtils.h"

namespace Slots {

using Engine::Component;
using Engine::LogError;
using Services::GSData;

DESCRIBED(GlobalData, Component);

// ---- Fetching ----

std::vector<std::string> GlobalData::PropertySetList() {
    return {std::string(PROPERTY_SET_MACHINES), std::string(PROPERTY_SET_GAME_CONFIG)};
}

void GlobalData::GetAllPropertySetData(std::function<void(bool)> doneCallBackAction) {
    for (const std::string& name : PropertySetList()) {
        if (_arrived.contains(name))
            SafeInvoke(doneCallBackAction, true);
        else
            GetPropertySetData(name, doneCallBackAction);
    }
}

void GlobalData::GetPropertySetData(const std::string& propertySetName,
                                    std::function<void(bool)> donecallback) {
    const GSData request({{"Version", GameUtils::GetVersionNumber()}});
    GSUtils::GetPropertySet(
        propertySetName, request,
        Tied(this,
             [this, propertySetName, donecallback = std::move(donecallback)](const GSData& propertySet) {
                 if (propertySet) {
                     Keep(propertySet.Members());
                     _arrived.insert(propertySetName);
                 } else {
                     LogError(Format("GameSparks Property Set:{0} could not be retrieved", propertySetName));
                 }
                 SafeInvoke(donecallback, bool(propertySet));
             }));
}

void GlobalData::UpdateData(const std::string& key, std::function<void(bool)> finished) {
    UpdateData(std::string(PROPERTY_SET_GAME_CONFIG), {key}, std::move(finished));
}

void GlobalData::UpdateData(const std::string& propertySet, std::vector<std::string> keys,
                            std::function<void(bool)> finished) {
    GSUtils::GetPropertySet(
        propertySet, {},
        Tied(this, [this, keys = std::move(keys), finished = std::move(finished)](const GSData& current) {
            Dictionary asked;
            for (const std::string& key : keys)
                if (const auto* value = current.Members().if_contains(key)) asked[key] = *value;
            Keep(asked);
            SafeInvoke(finished, asked.size() == keys.size());
        }));
}

void GlobalData::Keep(const Dictionary& members) {
    if (!MasterDictionary) MasterDictionary.emplace();
    for (const auto& [name, value] : members)
        MasterDictionary->insert_or_assign(std::string(name), boost::json::serialize(value));
}

// ---- Reading ----

const std::string* GlobalData::GetJSON(std::string_view key) const {
    if (!MasterDictionary) {
        LogError("No dictionary: " + std::string(key));
        return nullptr;
    }
    const auto found = MasterDictionary->find(key);
    if (found == MasterDictionary->end()) {
        LogError("Couldn't find key: " + std::string(key));
        return nullptr;
    }
    return &found->second;
}

bool GlobalData::Read(std::string_view key, void* record, const RecordValue& type) const {
    const std::string* json = GetJSON(key);
    if (!json) return false;
    try {
        ReadJson(record, type, *json, {});
        return true;
    } catch (const JsonError& fault) {
        LogError("Failed to Deserialize: " + std::string(key) + ": " + fault.what());
        return false;
    }
}

// ---- The app store ----

void GlobalData::FetchProducts(std::function<void(bool, const AggregateError*)> finished) {
    if (!SlotsGlobals::Manager) {
        Engine::MainThread::Post([finished = std::move(finished)] { SafeInvoke(finished, false, nullptr); });
        return;
    }
    SlotsGlobals::VexelSafeAsyncManager->AddTaskCompletionInstruction(
        SlotsGlobals::Manager->FetchProducts(),
        Tied(this,
             [this, finished](const std::vector<std::shared_ptr<Product>>& products) {
                 Products = products;
                 SafeInvoke(finished, HasProducts(), nullptr);
             }),
        [finished](const AggregateError& error) { SafeInvoke(finished, false, &error); });
}

std::string GlobalData::GetProductPriceString(const Product* product, std::optional<double> price) const {
    // Even where nothing is really paid, the product's own price is better than a made-up one.
    if (product && product->Metadata && !(price && SlotsUtils::SkipIAP()))
        return product->Metadata->LocalizedPriceString;
    return price ? "$" + ToText(std::max(0., *price - 0.01), "0.00") : SlotsUtils::DEFAULT_PRICE;
}

void GlobalData::Purchase(
    std::shared_ptr<Product> product,
    std::function<void(std::shared_ptr<PurchaseReceipt>, const AggregateError*)> finished) {
    if (!product || !SlotsGlobals::Manager) return SafeInvoke(finished, nullptr, nullptr);
    // What the manager throws at once is one more way to fail: nobody waits for a callback in vain.
    SlotsGlobals::VexelSafeAsyncManager->AddTaskCompletionInstruction(
        ThenTryWith(Task<>::Completed(), [&] { return SlotsGlobals::Manager->InitiatePurchase(product); }),
        [finished](const std::shared_ptr<PurchaseReceipt>& receipt) {
            AnalyticsDispatcher::DispatchTransactionEvent(*receipt);
            SafeInvoke(finished, receipt, nullptr);
        },
        [finished](const AggregateError& error) {
            if (!SlotsUtils::HasCanceledIAP(&error)) Settle();  // the backend may have booked it
            SafeInvoke(finished, nullptr, &error);
        });
}

}  // namespace Slots
