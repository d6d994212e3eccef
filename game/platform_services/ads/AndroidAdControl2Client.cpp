/*
 * Connects the Android library with the game in both directions. Calls go straight to `adControl`,
 * while the library's events arrive at the nested listener, which hands them on to the
 * `IAdControl2Listener` given to the constructor. The one call with logic of its own is
 * `displayNativeAd`, which gathers the parts of an advertisement for the game to draw.
 */
#include "game/platform_services/ads/AndroidAdControl2Client.h"

#include "game/platform_services/ads/IAdControl2Listener.h"

namespace Slots {

// Passes the library's events on to the game.
class AndroidAdControl2Client::AdControl2Listener : public Services::VexelAdControlListener {
public:
    // Keeps only a reference, so the receiver must live at least as long as the client.
    explicit AdControl2Listener(IAdControl2Listener& game) : listener(game) {}

    void adDismissed() override { listener.FireAdDismissed(); }
    void adRewarded() override { listener.FireAdRewarded(); }
    void adParamsReady() override { listener.FireAdParamsReady(); }
    void adDisplayTimeout() override { listener.FireAdDisplayTimeout(); }
    void adCrashData(const std::string& value, const std::string& key) override {
        listener.FireAdCrashData(value, key);
    }
    void logAdData(const std::string& json) override { listener.FireLogAdData(json); }
    void logEvent(const std::string& eventName, const std::string& json) override {
        listener.FireLogEvent(eventName, json);
    }
    void adClick(const std::string& source, const std::string& net, const std::string& placement) override {
        listener.FireAdClick(source, net, placement);
    }
    void requestError() override { listener.FireRequestError(); }
    void requestSuccess() override { listener.FireRequestSuccess(); }

private:
    IAdControl2Listener& listener;
};

// The members are initialized in the order of their declaration. `_listener` comes first there, so
// it exists when the library receives it, and it is destroyed after the library object.
AndroidAdControl2Client::AndroidAdControl2Client(IAdControl2Listener& listener, const std::string& paramsName,
                                                 bool test, const std::string& kvnid, bool consent, bool gdpr)
    : _listener(std::make_unique<AdControl2Listener>(listener)),
      adControl(Services::VexelAdControl::Make(
          *_listener,
          {.paramsName = paramsName, .test = test, .consent = consent, .gdpr = gdpr, .korvaneID = kvnid})) {}

// Defined here because the nested listener is a complete type only in this file, and `unique_ptr`
// needs that to delete it.
AndroidAdControl2Client::~AndroidAdControl2Client() = default;

std::optional<NativeAd> AndroidAdControl2Client::displayNativeAd() {
    // Without a ready advertisement the caller gets nothing and may ask again later. A new request
    // goes out only after an error, so repeated calls do not pile up requests while one is
    // loading.
    if (!adControl->isNativeAdReady()) {
        if (adControl->isNativeAdError()) adControl->requestNativeAd();
        return std::nullopt;
    }
    // The texts and images are copied into `ad` before the library is told about the display.
    NativeAd ad{.titleText = adControl->getNativeAdAttribute("Title"),
                .mainText = adControl->getNativeAdAttribute("Text"),
                .callToAction = adControl->getNativeAdAttribute("CallToAction"),
                .iconImage = adControl->getNativeAdIconImage(),
                .privacyImage = adControl->getNativeAdPrivacyImage(),
                .adNetworkName = ""};
    adControl->readyToDisplayNativeAd();
    return ad;
}

}  // namespace Slots
