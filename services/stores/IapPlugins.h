#pragma once

#include <functional>
#include <memory>
#include <string>

// The libraries for the app stores of a device. Functions may be called on any thread and return at once. The
// answer is a message to the object "IAPProcessor", on the main thread and in a later frame.
namespace Services {

namespace PluginMessages {

// The method is OnProductsRetrievedSucceeded, OnPurchaseSucceeded or OnRestorePurchasesSucceeded, or the same
// name with Failed at its end. Without a receiver, messages are lost.
inline std::function<void(const std::string& method, const std::string& text)> Receiver;

void Send(std::string method, std::string text);

}  // namespace PluginMessages

class GoogleIapPlugin {
public:
    static std::function<std::shared_ptr<GoogleIapPlugin>(const std::string& publicKey)> InstantiateIapPlugin;

    virtual ~GoogleIapPlugin() = default;

    virtual void retrieveProducts(const std::string& ids, const std::string& types) = 0;  // joined by ","
    virtual void getPurchases(const std::string& type, const std::string& continuation) = 0;
    virtual void purchase(const std::string& id, const std::string& customData, const std::string& type) = 0;
    virtual void consumePurchase(const std::string& purchaseToken) = 0;
};

class ZaviruIapPlugin {
public:
    static std::function<std::shared_ptr<ZaviruIapPlugin>()> InstantiateIapPlugin;

    virtual ~ZaviruIapPlugin() = default;

    virtual void retrieveProducts(const std::string& ids) = 0;  // joined by ","
    virtual void getPurchases(bool reset) = 0;                  // false for the next page
    virtual void purchase(const std::string& id, const std::string& customData) = 0;
    virtual void consumePurchase(const std::string& receiptId) = 0;
};

}  // namespace Services
