#pragma once

#include <functional>
#include <memory>
#include <string>
#include <tuple>

// What a library for advertisements can do: the result of each operation, its name, its parameters, and the
// answer of a device without such a library. One list serves the library, the game's way to it, and the
// object that the game holds. Videos take a while: whoever wants one is called back, once, with whether it
// was seen to its end.
#define AD_OPERATIONS(OPERATION)                                                                        \
    OPERATION(bool, displayAd, (), (), false)                                                           \
    OPERATION(void, displayRewardedAd, (std::function<void(bool isSeen)> finished), (finished),         \
              finished(false))                                                                          \
    OPERATION(void, revokeConsent, (), (), void())                                                      \
    OPERATION(std::string, getLastRewardedAdNetworkName, (), (), "")                                    \
    OPERATION(std::string, getLastRewardedAdSourceName, (), (), "")                                     \
    OPERATION(bool, getLastRewardedAdClicked, (), (), false)                                            \
    OPERATION(bool, isRewardedAdAvailable, (), (), false)                                               \
    OPERATION(std::string, getLastAdNets, (), (), "")                                                   \
    OPERATION(std::string, getAdparamString, (const std::string& key, const std::string& defaultValue), \
              (key, defaultValue), defaultValue)                                                        \
    OPERATION(int, getAdparamInt, (const std::string& key, int defaultValue), (key, defaultValue),      \
              defaultValue)                                                                             \
    OPERATION(bool, getAdparamBool, (const std::string& key, bool defaultValue), (key, defaultValue),   \
              defaultValue)                                                                             \
    OPERATION(std::string, getAdparamArray, (const std::string& key, const std::string& defaultValue),  \
              (key, defaultValue), defaultValue)                                                        \
    OPERATION(void, setSound, (bool sound), (sound), void())                                            \
    OPERATION(void, setLogging, (bool log), (log), void())                                              \
    OPERATION(std::string, getCachedAdInfo, (), (), "")                                                 \
    OPERATION(bool, isAdDisplaying, (), (), false)                                                      \
    OPERATION(bool, isTimeForAd, (), (), false)                                                         \
    OPERATION(std::string, getGender, (), (), "")                                                       \
    OPERATION(std::string, getAgeRange, (), (), "")                                                     \
    OPERATION(void, showBanner, (int position), (position), void())                                     \
    OPERATION(void, clearBanner, (), (), void())                                                        \
    OPERATION(void, allowDemographicAds, (), (), void())                                                \
    OPERATION(std::string, getSourceNames, (), (), "")                                                  \
    OPERATION(bool, requestAdFromSource, (const std::string& source), (source), false)                  \
    OPERATION(bool, displayAdFromSource, (const std::string& source), (source), false)                  \
    OPERATION(std::string, getAdSourceInfo, (const std::string& source), (source), "")                  \
    OPERATION(void, requestNativeAd, (), (), void())                                                    \
    OPERATION(void, nativeDisplayAdFinished, (), (), void())

// An operation as the base of others: it gives the answer of a device without advertisements.
#define DECLARE_AD_OPERATION(Result, name, Parameters, Arguments, Nothing) \
    virtual Result name Parameters {                                       \
        std::ignore = std::tie Arguments;                                  \
        return Nothing;                                                    \
    }

namespace Services {

// What the library tells on its own account.
class VexelAdControlListener {
public:
    virtual ~VexelAdControlListener() = default;

    virtual void adDismissed() = 0;
    virtual void adRewarded() = 0;
    virtual void adParamsReady() = 0;
    virtual void adDisplayTimeout() = 0;
    virtual void adCrashData(const std::string& value, const std::string& key) = 0;
    virtual void logAdData(const std::string& json) = 0;
    virtual void logEvent(const std::string& eventName, const std::string& json) = 0;
    virtual void adClick(const std::string& source, const std::string& net, const std::string& placement) = 0;
    virtual void requestError() = 0;
    virtual void requestSuccess() = 0;
};

// The maker's library for advertisements, which chooses among many networks. It belongs to the device: on
// this machine `LocalAds` stands in its place.
class VexelAdControl {
public:
    virtual ~VexelAdControl() = default;

    AD_OPERATIONS(DECLARE_AD_OPERATION)
    virtual std::string getVersion() { return ""; }
    virtual std::string getAdcontrolError() { return ""; }  // the last one
    virtual void setListenerTimeout(int /*seconds*/) {}
    virtual void setKorvaneID(const std::string& /*id*/) {}

    // Advertisements that the game draws itself.
    virtual bool isNativeAdReady() { return false; }
    virtual bool isNativeAdError() { return false; }
    virtual std::string getNativeAdAttribute(const std::string& /*name*/) { return ""; }  // "Title"
    virtual std::string getNativeAdIconImage() { return ""; }  // the bytes of a picture
    virtual std::string getNativeAdPrivacyImage() { return ""; }
    virtual void readyToDisplayNativeAd() {}
    virtual void clickOnNativeAd() {}
    virtual void clickOnNativePrivacy() {}

    struct Settings {
        std::string paramsName;  // the set of rules that the maker has for this game
        bool test = false;
        bool consent = false, gdpr = false;  // the player has agreed; he had to be asked
        std::string korvaneID;               // may be empty
        int buildType = 1;
    };
    using Maker = std::function<std::unique_ptr<VexelAdControl>(VexelAdControlListener&, const Settings&)>;
    static Maker Make;  // a test may put its own in its place
};

}  // namespace Services
