/*
 * Finds what to do for a link: an action registered for its location comes first, and the current
 * scene's handler gets the locations that have none. The voucher action at the end registers
 * itself through the same `AddAction` that other source files use.
 */
#include "game/ui/deep_links/DeepLinkActionManager.h"

#include "engine/object/Log.h"
#include "game/backend/events/GSVoucherUtils.h"
#include "game/state/GameState.h"
#include "game/state/UIAction.h"
#include "game/state/player/Credit.h"
#include "game/ui/dialogs/Overlays.h"

namespace Slots {

using enum DeepLinkNavigationLocation;

using Actions = std::map<DeepLinkNavigationLocation, DeepLinkActionManager::Action>;
// The map is created at the first call, so registrations during static initialisation work in
// whatever order the source files are initialised.
static Actions& AllActions() {
    static Actions actions;
    return actions;
}

bool DeepLinkActionManager::AddAction(DeepLinkNavigationLocation location, Action action) {
    // The first registration for a location wins; a later one changes nothing and returns false.
    return AllActions().emplace(location, action).second;
}

void DeepLinkActionManager::GoToLocation(const DeepLinkData& deepLinkData, UIAction uiAction) const {
    const auto location = deepLinkData.DeepLinkNavigationLocation;
    // These two are dropped before the lookup, so not even the scene's handler hears of them.
    if (location == none || location == notificationSettings) return;
    if (const auto action = AllActions().find(location); action != AllActions().end())
        action->second(deepLinkData, uiAction);
    else if (DeepLinkHandler)
        DeepLinkHandler->HandleSpecialDeepLink(deepLinkData, uiAction);
}

std::string DeepLinkActionManager::GetParameterString(const DeepLinkData& deepLinkData,
                                                      const std::string& key) {
    const auto parameter = deepLinkData.ParameterStrings.find(key);
    return parameter == deepLinkData.ParameterStrings.end() ? "" : parameter->second;
}

// ---- Vouchers ----

void DeepLinkActionManager::RewardPlayerWithCoins(const std::string& voucherId) {
    if (voucherId.empty()) return Engine::LogError("Reward navigation: voucherId not supplied");
    Overlays::ShowLoadingIndicatorOverlay();
    GSVoucherUtils::RedeemReward(voucherId, [](const std::shared_ptr<GSPlayerResponse>&) {
        Overlays::HideLoadingIndicatorOverlay();
        LetCoinsFly();
    });
}

// The variable exists for its initialiser, which registers the action when the program starts.
[[maybe_unused]] static const bool linksToRewards =
    DeepLinkActionManager::AddAction(reward, [](const DeepLinkData& link, UIAction) {
        DeepLinkActionManager::RewardPlayerWithCoins(
            DeepLinkActionManager::GetParameterString(link, "shortcode"));
    });

}  // namespace Slots
