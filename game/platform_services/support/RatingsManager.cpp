#include "game/platform_services/support/RatingsManager.h"

#include "game/core/device/DeviceManager.h"
#include "game/core/rest/WebAddresses.h"

namespace Slots {

std::string RatingsManager::RateURL() { return WebAddresses::Find()->rating; }

void RatingsManager::OpenRatingsInAppStore() {
    if (!DeviceManager::LaunchApp("market://details?id=" + DeviceManager::Instance().BundleIdentifier()))
        DeviceManager::LaunchApp(RateURL());
}
void RatingsManager::OpenRatingsPrompt() { OpenRatingsInAppStore(); }

}  // namespace Slots
