#pragma once

#include "game/platform_services/ads/IAdControl2Client.h"

namespace Slots {

class IAdControl2Listener;

// Connects the game with the library that is installed on the device.
class AndroidAdControl2Client : public IAdControl2Client {
public:
    AndroidAdControl2Client(IAdControl2Listener& listener, const std::string& paramsName, bool test,
                            const std::string& kvnid, bool consent, bool gdpr);
    ~AndroidAdControl2Client() override;

#define FORWARD(Result, name, Parameters, Arguments, Nothing) \
    Result name Parameters override { return adControl->name Arguments; }
    AD_OPERATIONS(FORWARD)
#undef FORWARD
    std::string getVersion() override { return adControl->getVersion(); }
    std::string getAdControlError() override { return adControl->getAdcontrolError(); }
    void setAdParamsTimeout(int timeout) override { adControl->setListenerTimeout(timeout); }
    void setKorvaneID(const std::string& id) override { adControl->setKorvaneID(id); }

    std::optional<NativeAd> displayNativeAd()
        override;  // empty if no advertisement is ready; requests a new one if loading has failed
    void nativeAdClick() override { adControl->clickOnNativeAd(); }
    void nativeAdPrivacyClick() override { adControl->clickOnNativePrivacy(); }

private:
    class AdControl2Listener;

    const std::unique_ptr<AdControl2Listener> _listener;
    const std::unique_ptr<Services::VexelAdControl> adControl;
};

}  // namespace Slots
