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

// Hands what the game reports to the analytics service, and carries out what its campaigns answer: messages
// to the player, and links into the game.
class DeltaDNAController : public VexelSingleton<DeltaDNAController> {
public:
    static void InitPushNotifications();  // once in each run

    void Initialize(DeepLinkListener* deepLinkListener);  // once in each run; links go to this listener
    bool SessionConfigured = false;                       // or it has failed: nobody has to wait any more
    bool ImageCachePopulated = false;                     // likewise

    static std::string GetUserId();  // the service's name for the player; empty: it has none yet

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
