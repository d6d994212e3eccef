#pragma once

#include <memory>
#include <string>

#include <boost/json/object.hpp>

#include "game/core/objects/VexelSingleton.h"

namespace Services {
class ImageMessage;
}

namespace Slots {

class AnalyticsEvent;
class DeepLinkListener;
struct PurchaseReceipt;

// Sends the game's events to the analytics service, and carries out the actions of its campaigns: messages to
// the player, and links into the game.
class DeltaDNAController : public VexelSingleton<DeltaDNAController> {
public:
    static void InitPushNotifications();  // once in each run

    // Once in each run; `deepLinkListener` receives the links of campaigns.
    void Initialize(DeepLinkListener* deepLinkListener);
    bool SessionConfigured = false;    // true when the session is configured, or has failed to be
    bool ImageCachePopulated = false;  // true when the images are loaded, or have failed to load

    // The id that the service has given the player; empty if there is none yet.
    static std::string GetUserId();

    void DispatchEvent(const AnalyticsEvent& analyticsEvent);
    void DispatchTransactionEvent(const PurchaseReceipt& purchaseReceipt);

private:
    static void ResetForgetMe();
    void ListenToSession();
    void myGameParameterHandler(const boost::json::object& gameParameters);
    void myImageMessageHandler(const std::shared_ptr<Services::ImageMessage>& imageMessage);
    void OnQuitting();

    Engine::Ref<DeepLinkListener> _deepLinkListener;
    bool _initialized = false;
};

}  // namespace Slots
