#pragma once

#include <functional>
#include <memory>
#include <string>
#include <tuple>

// All operations of a library for advertisements: result, name, parameters, and the answer of a device
// without such a library. This list makes the functions of the library, of the game's access to it, and of
// the object that the game holds. Those for videos call back once, and tell whether the video was seen to its
// end.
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

// Declares a virtual function that gives the answer of a device without advertisements.
#define DECLARE_AD_OPERATION(Result, name, Parameters, Arguments, Nothing) \
    virtual Result name Parameters {                                       \
        std::ignore = std::tie Arguments;                                  \
        return Nothing;                                                    \
    }

namespace Services {

// Told by the library about things that nobody has asked for.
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

// The library for advertisements, which chooses among many networks. It is part of the device; on this
// machine `LocalAds` stands in for it.
class VexelAdControl {
public:
    virtual ~VexelAdControl() = default;

    AD_OPERATIONS(DECLARE_AD_OPERATION)
    virtual std::string getVersion() { return ""; }
    virtual std::string getAdcontrolError() { return ""; }  // the last error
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
        std::string paramsName;  // names the rules that the library has for this game
        bool test = false;
        bool consent = false, gdpr = false;  // whether the player has agreed, and whether the law demands it
        std::string korvaneID;               // may be empty
        int buildType = 1;
    };
    using Maker = std::function<std::unique_ptr<VexelAdControl>(VexelAdControlListener&, const Settings&)>;
    static Maker Make;  // tests may replace it
};

}  // namespace Services
