/*
 * Connects the game to the analytics service in both directions. Initialize subscribes to the two
 * channels of AnalyticsDispatcher, so events and purchases flow from there into the SDK, and
 * installs the handlers through which campaigns answer. Those answers are parameters, which may
 * hold a link, and image messages, which become an overlay or a lobby promotion. Links from either
 * go to `_deepLinkListener`. The subscriptions come before the SDK starts, and two public flags
 * record how far its start has come.
 */
#include "game/platform_services/DeltaDNAController.h"

#include "engine/app/Application.h"
#include "engine/object/Described.h"
#include "engine/storage/Preferences.h"
#include "game/analytics/AnalyticsDispatcher.h"
#include "game/audio/AudioManager.h"
#include "game/core/json/Record.h"
#include "game/core/logging/Logger.h"
#include "game/core/rest/WebAddresses.h"
#include "game/core/stores/Secrets.h"
#include "game/core/text/Format.h"
#include "game/core/text/Parse.h"
#include "game/core/text/Versions.h"
#include "game/platform_services/campaigns/ImageMessageOverlay.h"
#include "game/platform_services/campaigns/LobbyPromoPanelList.h"
#include "game/state/store/Product.h"
#include "game/store/purchase/PurchaseReceipt.h"
#include "game/ui/SlotsUtils.h"
#include "game/ui/deep_links/DeepLinkListener.h"
#include "game/ui/widgets/FormatUtils.h"
#include "services/analytics/AnalyticsSdk.h"
#include "services/analytics/ImageMessage.h"

namespace Slots {

using Engine::Component;
using Services::AnalyticsSdk;
DESCRIBED(DeltaDNAController, Component);

namespace {

const Logger analyticsLogger("DeltaDNAController");

constexpr const char* DeeplinkGameParameter = "gp_deeplink";

// Converts a price to the currency's smallest unit. It works on the written digits, because 19.99 as a
// `double` is slightly less than 19.99, and would become 1998.
std::int64_t MinorUnits(double price, int decimalPlaces) {
    std::string written = ToText(price, "0.########");
    // Without a point, find returns npos, which min turns into the length, so the whole text
    // counts as the integer part.
    const std::size_t point = std::min(written.find('.'), written.size());
    std::string digits = written.substr(0, point) + written.substr(std::min(point + 1, written.size()));
    // Pads or cuts to the wanted number of decimals, without rounding. With two places, "19.99"
    // becomes 1999 and "5" becomes 500; with none, "1.5" becomes 1.
    digits.resize(point + std::size_t(decimalPlaces), '0');
    return ParseNumber<std::int64_t>(digits).value_or(0);
}

}  // namespace

// ---- The session ----

void DeltaDNAController::InitPushNotifications() {
    DeltaDNAController* controller = Instance();
    auto& launched = AnalyticsSdk::Instance().LaunchedWithPushNotification;
    // This static method has no guard like `_initialized`, so a repeated call would otherwise add
    // a second listener and log the launch twice.
    launched.RemoveListenersOf(controller);
    launched.Add(controller, [](const std::string& payload) {
        analyticsLogger.Info("Launched with an Android push notification: " + payload);
    });
    AnalyticsSdk::Instance().RegisterForPushNotifications();
}

void DeltaDNAController::Initialize(DeepLinkListener* deepLinkListener) {
    // The exchange sets the flag and returns the old one, so a second call neither adds listeners
    // nor starts the SDK again; its `deepLinkListener` is ignored.
    if (std::exchange(_initialized, true)) return;
    ResetForgetMe();
    AnalyticsDispatcher::DispatchAction.Add(this, &DeltaDNAController::DispatchEvent);
    AnalyticsDispatcher::TransactionDispatchAction.Add(this, &DeltaDNAController::DispatchTransactionEvent);
    _deepLinkListener = deepLinkListener;
    // Must precede Start below, or an early result could be missed and its flag would stay false.
    ListenToSession();

    AnalyticsSdk& sdk = AnalyticsSdk::Instance();
    sdk.ImageMessageHandler = Tied(this, [this](const auto& message) { myImageMessageHandler(message); });
    sdk.GameParameterHandler =
        Tied(this, [this](const auto& parameters) { myGameParameterHandler(parameters); });
    const auto addresses = WebAddresses::Find();
    sdk.Start({.environmentKey = TheSecrets().analyticsKey,
               .collectAddress = addresses->analyticsCollect,
               .engageAddress = addresses->analyticsEngage,
               .clientVersion = GameUtils::GetVersionNumber()},
              GetUserId());
    Engine::TheApplication().Quitting.Add(this, &DeltaDNAController::OnQuitting);
}

// Players who asked the service to forget them, and play again, count as new players.
void DeltaDNAController::ResetForgetMe() {
    // Both marks are deleted, but the check looks at just one: with `DDSDK_FORGET_ME` alone,
    // nothing changes.
    if (!Engine::Preferences::Has("DDSK_FORGOTTEN")) return;
    for (const char* mark : {"DDSDK_FORGET_ME", "DDSK_FORGOTTEN"}) Engine::Preferences::Delete(mark);
}

void DeltaDNAController::ListenToSession() {
    AnalyticsSdk& sdk = AnalyticsSdk::Instance();
    sdk.SessionConfigured.Add(this, [this] { SessionConfigured = true; });
    sdk.SessionConfigurationFailed.Add(this, [this] {
        analyticsLogger.Error("DDNA Session Configuration Failed");
        // Also sets the image flag, so that code waiting for images is not held up by a session
        // that failed.
        SessionConfigured = ImageCachePopulated = true;
    });
    sdk.ImageCachePopulated.Add(this, [this] { ImageCachePopulated = true; });
    sdk.ImageCachingFailed.Add(this, [this](const std::string& reason) {
        analyticsLogger.Error("DDNA Image Caching Failed: " + reason);
        ImageCachePopulated = true;
    });
}

void DeltaDNAController::OnQuitting() { AnalyticsSdk::Instance().Stop(); }

std::string DeltaDNAController::GetUserId() { return AnalyticsSdk::Instance().UserId(); }

// ---- Reports ----

void DeltaDNAController::DispatchEvent(const AnalyticsEvent& analyticsEvent) {
    analyticsLogger.Info("Sending DDNA event: " + analyticsEvent.Name);
    AnalyticsSdk::Instance().RecordEvent(analyticsEvent.Name, analyticsEvent.Parameters);
}

void DeltaDNAController::DispatchTransactionEvent(const PurchaseReceipt& purchaseReceipt) {
    const auto& transaction = purchaseReceipt.StoreTransaction;
    const auto product = transaction ? transaction->Product : nullptr;
    // A missing transaction leaves `product` null, so this check also covers the uses of
    // `transaction` below.
    if (SlotsUtils::SkipIAP() || !product || !product->Metadata) return;

    const ProductMetadata& sold = *product->Metadata;
    // The received items and the signature start empty and are filled in below. The price goes in
    // as minor units: 4.99 with two decimals is reported as 499.
    Services::AnalyticsTransaction report{
        .name = sold.LocalizedTitle,
        .type = "PURCHASE",
        .received = {},
        .spent = {sold.IsoCurrencyCode, sold.IsoCurrencyCode,
                  MinorUnits(sold.LocalizedPrice,
                             FormatUtils::GetCurrencyDecimalPlaces(sold.IsoCurrencyCode, 2))},
        .transactionId = transaction->TransactionId,
        .server = "GOOGLE",
        .productId = product->Definition ? product->Definition->Id : "",
        .receipt = transaction->Receipt,
        .receiptSignature = ""};
    // An item without a quantity is reported as 0, not left out.
    for (const PurchasedItemDetail& item : purchaseReceipt.PurchasedItems)
        report.received.push_back({item.ShortCode, "PREMIUM", item.Quantity.value_or(0)});
    // For a transaction of another type the cast gives null, and the signature stays empty.
    if (const auto* google = dynamic_cast<const GoogleStoreTransaction*>(transaction.get()))
        report.receiptSignature = google->Signature;
    AnalyticsSdk::Instance().RecordTransaction(report);
}

// ---- Campaigns ----

void DeltaDNAController::myGameParameterHandler(const boost::json::object& gameParameters) {
    analyticsLogger.Info("Received game parameters from event trigger: " + JsonText(gameParameters, false));
    const auto* link = gameParameters.if_contains(DeeplinkGameParameter);
    // The link is optional: parameters without a text under that key end here, as do links that
    // come while no listener is set.
    if (!link || !link->is_string() || !_deepLinkListener) return;
    const std::string url(link->get_string());
    if (DeepLinkListener::IsDeepLinkURL(url)) _deepLinkListener->URLOpened(url);
}

// A message that has a priority becomes a page of the lobby's promotions.
void DeltaDNAController::myImageMessageHandler(const std::shared_ptr<Services::ImageMessage>& imageMessage) {
    const bool isPromo = imageMessage->Parameters.contains(PromoImageMessage::PriorityParameter);
    imageMessage->Show();
    // DisplayObject is asked after Show, and a message without one gets no overlay. Promotions
    // skip this, since they go to the lobby list.
    if (!isPromo && imageMessage->DisplayObject()) ImageMessageOverlay::Show(*imageMessage);
    imageMessage->OnDismiss.Add(
        this, [](const std::string& id) { analyticsLogger.Info("Image Message dismissed by " + id); });
    // The listener copies the parameters instead of the shared pointer, because a message that
    // held itself through its own listener would not be freed.
    imageMessage->OnAction.Add(this, [this, isPromo, parameters = imageMessage->Parameters](
                                         const std::string& id, const std::string& action) {
        analyticsLogger.Info("Image Message actioned by " + id + " with command " + action);
        if (DeepLinkListener::IsDeepLinkURL(action) && _deepLinkListener)
            _deepLinkListener->URLOpened(action);
        if (isPromo) AudioManager::Instance()->TriggerOneShot("lobby_banner_tap_event");
        // Runs in addition to the link above, so a message whose action and parameters both hold
        // links passes on both.
        if (!parameters.empty()) myGameParameterHandler(parameters);
    });
    if (isPromo)
        LobbyPromoPanelList::Instance().AddPromo(std::make_shared<PromoImageMessage>(imageMessage));
    else
        SlotsImageMessage message(imageMessage);  // the constructor adds the texts to the picture
}

}  // namespace Slots
