/*
 * Gives the game one front for the advertisement library. Calls go from an `AdControl` through the
 * static `Client()` to the shared client. The library's answers come back through the `Fire...`
 * methods, which raise the matching event with this object as its first argument.
 * `AdControlController` owns the object that the game uses, and its `Initialize` connects that
 * object with the library.
 */
#pragma once

#include "engine/object/Event.h"
#include "engine/object/OfThisRun.h"
#include "game/platform_services/ads/IAdControl2Client.h"
#include "game/platform_services/ads/IAdControl2Listener.h"

namespace Slots {

// Only `Android` leads to a working client; the other two values get the inactive one.
enum class AdControlPlatforms { None, Android, iOS };

// ---- The arguments of the events ----

struct AdCrashDataEventArgs {
    // Filled by position in `FireAdCrashData`, value before key. Both are strings, so the compiler
    // would not notice a swapped order.
    std::string value, key;
};
struct AdDataEventArgs {
    std::string json;
};
struct EventEventArgs {
    std::string eventName, json;
};
struct AdClickEventArgs {
    // The order must match the braces in `FireAdClick`, again without help from the compiler.
    std::string adSource, adNet, placement;
};

// Shows advertisements. The game uses videos that pay coins:
//
//     AdControlController::Instance().AdControl.displayRewardedAd([](bool isSeen) { ... });
//
// All objects of this class share one library. It sends its events only to the object that has started it
// last.
class AdControl : public Engine::Object, public IAdControl2Listener {
public:
    AdControl() = default;  // shows nothing until `Start`
    // Starts without test mode. The flags are plain bools, so the number of arguments decides
    // which constructor runs: four leave `test` out, five include it.
    AdControl(const std::string& paramsName, AdControlPlatforms platform, bool consent, bool gdpr)
        : AdControl(paramsName, platform, false, consent, gdpr) {}
    AdControl(const std::string& paramsName, AdControlPlatforms platform, bool test, bool consent,
              bool gdpr) {
        Start(paramsName, platform, test, consent, gdpr);
    }
    ~AdControl() override;
    void Start(const std::string& paramsName, AdControlPlatforms platform, bool test, bool consent,
               bool gdpr);

// Writes one method for an entry of `AD_OPERATIONS`, which hands its arguments to the current
// client and returns the result. `Nothing` is not used here.
#define FORWARD(Result, name, Parameters, Arguments, Nothing) \
    Result name Parameters { return Client().name Arguments; }
    AD_OPERATIONS(FORWARD)
#undef FORWARD
    bool displayAd2() { return Client().displayAd2(); }
    // The inactive client has an empty version, so the text then starts with the hyphen.
    std::string getVersion() { return Client().getVersion() + "-Vexel" + NuGetVersion; }
    std::string getAdControlError() { return Client().getAdControlError(); }
    void setAdParamsTimeout(int timeout) { Client().setAdParamsTimeout(timeout); }
    void hideVolumeControl(bool hide) { Client().hideVolumeControl(hide); }
    // Static, so the id can be set before an object has started the library.
    static void setKorvaneID(const std::string& id);  // the player's id, for the library

    // ---- Advertisements that the game draws itself ----

    std::optional<NativeAd> displayNativeAd() { return Client().displayNativeAd(); }
    // The advertisement is not passed on, here and in the two methods below: the client's methods
    // take no argument.
    void nativeDisplayFinished(const NativeAd&) { Client().nativeDisplayAdFinished(); }
    void nativeAdClick(const NativeAd&) { Client().nativeAdClick(); }
    void nativeAdPrivacyClick(const NativeAd&) { Client().nativeAdPrivacyClick(); }

    // ---- Events from the library ----

    Engine::Event<AdControl&> adDismissed, adRewarded, adParamsReady, adDisplayTimeout, requestError,
        requestSuccess;
    Engine::Event<AdControl&, const AdCrashDataEventArgs&> adCrashData;
    Engine::Event<AdControl&, const AdDataEventArgs&> logAdData;
    Engine::Event<AdControl&, const EventEventArgs&> logEvent;
    Engine::Event<AdControl&, const AdClickEventArgs&> adClick;

    // The client reaches these methods through the listener reference that `Start` gives it.
    void FireAdDismissed() override { adDismissed(*this); }
    void FireAdRewarded() override { adRewarded(*this); }
    void FireAdParamsReady() override { adParamsReady(*this); }
    void FireAdDisplayTimeout() override { adDisplayTimeout(*this); }
    void FireAdCrashData(const std::string& value, const std::string& key) override {
        adCrashData(*this, {value, key});
    }
    void FireLogAdData(const std::string& json) override { logAdData(*this, {json}); }
    void FireLogEvent(const std::string& eventName, const std::string& json) override {
        logEvent(*this, {eventName, json});
    }
    void FireAdClick(const std::string& adSource, const std::string& adNet,
                     const std::string& placement) override {
        adClick(*this, {adSource, adNet, placement});
    }
    void FireRequestError() override { requestError(*this); }
    void FireRequestSuccess() override { requestSuccess(*this); }

    static constexpr const char* NuGetVersion = "1.6.1.283";

private:
    static IAdControl2Client& Client();

    // Null until the first `Start` or `Client()` call, and again once the starting object is
    // destroyed.
    static inline std::unique_ptr<IAdControl2Client> adc;
    // Owns nothing. The destructor compares it with `this` to decide whether the client has to go,
    // and nothing dereferences it.
    static inline const AdControl* _startedBy = nullptr;
    // Lives outside the client, so the id is still there when `Start` replaces the client.
    static inline auto& korvaneID = Engine::OfThisRun<std::string>();
};

// Holds the game's own `AdControl`. The loading scene starts it, with the permissions that the player has
// given.
class AdControlController {
public:
    static AdControlController& Instance();

    void Initialize();

    // Inside this class the plain name means this member, so its type needs the namespace in
    // front.
    Slots::AdControl AdControl;

private:
    static constexpr const char* ADPARAMS_FILE_ANDROID = "AndroidSlots";
};

}  // namespace Slots
