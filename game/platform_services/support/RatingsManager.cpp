/*
 * Opens the rating page, directly or through one of two deep links, and falls back to a web
 * address if the store's program cannot be launched.
 */
#include "game/platform_services/support/RatingsManager.h"

#include "game/core/device/DeviceManager.h"
#include "game/core/rest/WebAddresses.h"
#include "game/ui/deep_links/DeepLinkActionManager.h"

namespace Slots {

// The addresses must be available by now, as the result of `Find` is used without a check.
std::string RatingsManager::RateURL() { return WebAddresses::Find()->rating; }

void RatingsManager::OpenRatingsInAppStore() {
    if (!DeviceManager::LaunchApp("market://details?id=" + DeviceManager::Instance().BundleIdentifier()))
        DeviceManager::LaunchApp(RateURL());
}
void RatingsManager::OpenRatingsPrompt() { OpenRatingsInAppStore(); }

// The constant exists so that its initializer registers both links at program start. The second is
// added only if the first `AddAction` returns true.
[[maybe_unused]] static const bool linksToRatings =
    DeepLinkActionManager::AddAction(
        DeepLinkNavigationLocation::appStoreRating,
        [](const DeepLinkData&, UIAction) { RatingsManager::OpenRatingsInAppStore(); }) &&
    DeepLinkActionManager::AddAction(
        DeepLinkNavigationLocation::inAppRating,
        [](const DeepLinkData&, UIAction) { RatingsManager::OpenRatingsPrompt(); });

}  // namespace Slots
