#pragma once

#include <functional>
#include <memory>
#include <string>

#include "engine/object/Object.h"
#include "game/ui/deep_links/IDeepLinkDelegate.h"

namespace Slots {

enum class IAPEntryPoint;
struct IAPStoreItem;

// Takes the player to the place in the game that a link names. The game also uses links itself: the daily
// challenges lead to their machine with one.
//
//     DeepLinkActionManager().GoToLocation(link, UIAction::DeepLink);
class DeepLinkActionManager {
public:
    // Belongs to the current scene, which knows how to enter a machine from there. Null while scenes change.
    static inline Engine::Ref<IDeepLinkHandler> DeepLinkHandler;

    void GoToLocation(const DeepLinkData& deepLinkData, UIAction uiAction) const;

    // A subsystem registers the action for its location with a line in its source file. Locations without an
    // action go to the scene's handler.
    //     const bool added = DeepLinkActionManager::AddAction(DeepLinkNavigationLocation::vault, OpenVault);
    using Action = void (*)(const DeepLinkData& deepLinkData, UIAction uiAction);
    static bool AddAction(DeepLinkNavigationLocation location, Action action);

    static std::string GetParameterString(const DeepLinkData& deepLinkData,
                                          const std::string& key);  // empty if there is none

    // ---- Actions, also used without a link ----

    // Each lies beside the screen that it opens: StoreLink.cpp and others.
    static void OpenStore(UIAction uiAction);
    static void OpenVault(UIAction uiAction);
    static void RewardPlayerWithCoins(const std::string& voucherId);
    // Shows a video for this number of coins. If the text is empty, the store's usual reward counts.
    static void StartV4VCClicked(const std::string& valueString);
    // Buys the store's product with this short code. `finishedIAP` is called once, and tells whether the
    // player has bought it.
    static void MakePurchase(const std::string& shortCode, IAPEntryPoint entryPoint,
                             std::function<void(bool)> finishedIAP);
};

}  // namespace Slots
