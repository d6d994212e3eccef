#include "game/ui/deep_links/DeepLinkActionManager.h"

#include "engine/object/Log.h"
#include "game/analytics/IAPAction.h"
#include "game/backend/events/GSVoucherUtils.h"
#include "game/machine_view/SlotsCentralMessageDispatch.h"
#include "game/machine_view/TopBarController.h"
#include "game/platform_services/support/RatingsManager.h"
#include "game/state/GameState.h"
#include "game/state/UIAction.h"
#include "game/state/player/Credit.h"
#include "game/state/store/StoreEntryPoint.h"
#include "game/ui/dialogs/Overlays.h"

namespace Slots {

using enum DeepLinkNavigationLocation;

using Actions = std::map<DeepLinkNavigationLocation, DeepLinkActionManager::Action>;
static Actions& AllActions() {
    static Actions actions;
    return actions;
}

bool DeepLinkActionManager::AddAction(DeepLinkNavigationLocation location, Action action) {
    return AllActions().emplace(location, action).second;
}

void DeepLinkActionManager::GoToLocation(const DeepLinkData& deepLinkData, UIAction uiAction) const {
    const auto location = deepLinkData.DeepLinkNavigationLocation;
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

static TopBarController* TopBar() {
    const auto& handler = DeepLinkActionManager::DeepLinkHandler;
    return handler ? handler->GetTopBarController().Get() : nullptr;
}

// ---- Screens ----

void DeepLinkActionManager::OpenStore(UIAction uiAction) {
    Overlays::RemoveAllOverlays();
    if (TopBarController* bar = TopBar())
        bar->ShowStore(StoreEntryPoint::PromoPrompt, StoreEntryType::Unknown, uiAction);
}

void DeepLinkActionManager::OpenVault(UIAction uiAction) {
    Overlays::RemoveAllOverlays();
    SlotsCentralMessageDispatch::Instance()->DispatchIntention(SlotsCentralMessageDispatch::UI_SHOW_VAVUR,
                                                               uiAction);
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

// ---- What links can ask for ----

[[maybe_unused]] static const bool added = [] {
    using Manager = DeepLinkActionManager;
    using Data = const DeepLinkData&;
    Manager::AddAction(store, [](Data, UIAction uiAction) { Manager::OpenStore(uiAction); });
    Manager::AddAction(vault, [](Data, UIAction uiAction) { Manager::OpenVault(uiAction); });
    Manager::AddAction(iap, [](Data link, UIAction) {
        Manager::MakePurchase(Manager::GetParameterString(link, "shortcode"), IAPEntryPoint::IAM, {});
    });
    Manager::AddAction(reward, [](Data link, UIAction) {
        Manager::RewardPlayerWithCoins(Manager::GetParameterString(link, "shortcode"));
    });
    Manager::AddAction(v4vc, [](Data link, UIAction) {
        Manager::StartV4VCClicked(Manager::GetParameterString(link, "value"));
    });
    Manager::AddAction(appStoreRating, [](Data, UIAction) { RatingsManager::OpenRatingsInAppStore(); });
    Manager::AddAction(inAppRating, [](Data, UIAction) { RatingsManager::OpenRatingsPrompt(); });
    return true;
}();

}  // namespace Slots
