#include "game/platform_services/support/RatingsManager.h"

#include "game/platform_services/WebAddresses.h"
#include "game/startup/device/DeviceManager.h"

namespace Slots {

std::string RatingsManager::RateURL() { return WebAddresses::Find()->rating; }

void RatingsManager::OpenRatingsInAppStore() {
    if (!DeviceManager::LaunchApp("market://details?id=" + DeviceManager::Instance().BundleIdentifier()))
        DeviceManager::LaunchApp(RateURL());
}
void RatingsManager::OpenRatingsPrompt() { OpenRatingsInAppStore(); }

}  // namespace Slots
