#pragma once

#include <optional>

#include "services/ads/VexelAdControl.h"

namespace Slots {

// An advertisement that the game draws itself. The images are the contents of image files.
struct NativeAd {
    std::string titleText, mainText, callToAction;
    std::string iconImage, privacyImage;
    std::string adNetworkName;
};

enum class KVNBannerAdPosition {
    TopLeft,
    TopCenter,
    TopRight,
    Centered,
    BottomLeft,
    BottomCenter,
    BottomRight
};

// The interface to the advertisement library of a platform. The default implementations behave like a device
// without advertisements.
class IAdControl2Client {
public:
    virtual ~IAdControl2Client() = default;

    AD_OPERATIONS(DECLARE_AD_OPERATION)
    virtual bool displayAd2() { return false; }
    virtual std::string getVersion() { return ""; }
    virtual std::string getAdControlError() { return ""; }  // the last error, or an empty text
    virtual void setAdParamsTimeout(int /*timeout*/) {}
    virtual void hideVolumeControl(bool /*hide*/) {}
    virtual void setKorvaneID(const std::string& /*id*/) {}

    virtual std::optional<NativeAd> displayNativeAd() { return std::nullopt; }
    virtual void nativeAdClick() {}
    virtual void nativeAdPrivacyClick() {}
};

class InactiveClient : public IAdControl2Client {};

}  // namespace Slots
