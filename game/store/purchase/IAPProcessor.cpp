/*
 * Passes each message of the app store's plugin to the purchase manager method of the same name.
 * OnCreated registers the receiver, and SetManager decides who gets the messages; until then they
 * are logged and dropped.
 */
#include "game/store/purchase/IAPProcessor.h"

#include <map>

#include "engine/scene/Scenes.h"
#include "game/core/logging/Logger.h"
#include "game/store/IIAPStoreManager.h"
#include "services/stores/IapPlugins.h"

namespace Slots {

void IAPProcessor::OnCreated() {
    Engine::TheScenes().KeepAcrossScenes(Host());
    Services::PluginMessages::Receiver =
        Tied(this, [this](const std::string& method, const std::string& text) { Receive(method, text); });
}

void IAPProcessor::Receive(const std::string& method, const std::string& text) {
    using Manager = IIAPStoreManager;
    // These point to virtual methods, so a call reaches the manager's own override. A name outside
    // this table makes `at` throw std::out_of_range, so a new message needs an entry here.
    static const std::map<std::string, void (Manager::*)(const std::string&)> methods{
        {"OnProductsRetrievedSucceeded", &Manager::Internal_OnProductsRetrievedSucceeded},
        {"OnProductsRetrievedFailed", &Manager::Internal_OnProductsRetrievedFailed},
        {"OnPurchaseSucceeded", &Manager::Internal_OnPurchaseSucceeded},
        {"OnPurchaseFailed", &Manager::Internal_OnPurchaseFailed},
        {"OnRestorePurchasesSucceeded", &Manager::Internal_OnRestorePurchasesSucceeded},
        {"OnRestorePurchasesFailed", &Manager::Internal_OnRestorePurchasesFailed}};
    static const Logger logger("IAPProcessor");

    logger.Debug(method + " callback called");
    if (_manager) (*_manager.*methods.at(method))(text);
}

}  // namespace Slots
