#pragma once

#include <functional>
#include <memory>
#include <string>

#include "engine/object/Object.h"
#include "game/ui/deep_links/IDeepLinkDelegate.h"

namespace Slots {

enum class IAPEntryPoint;
struct IAPStoreItem;

// Takes the player to where a link leads. The game uses links for its own ways too: the daily challenges go
// to their machine by one.
//
//     DeepLinkActionManager().GoToLocation(link, UIAction::DeepLink);
class DeepLinkActionManager {
public:
    // Of the scene that the player is in: it has to say how a machine is entered there. None while one scene
    // follows another.
    static inline Engine::Ref<IDeepLinkHandler> DeepLinkHandler;

    void GoToLocation(const DeepLinkData& deepLinkData, UIAction uiAction) const;

    // A subsystem that links lead to says what happens, in a line of its source file. A place without an
    // action is for the scene's handler.
    //     const bool added = DeepLinkActionManager::AddAction(DeepLinkNavigationLocation::vault, OpenVault);
    using Action = void (*)(const DeepLinkData& deepLinkData, UIAction uiAction);
    static bool AddAction(DeepLinkNavigationLocation location, Action action);

    static std::string GetParameterString(const DeepLinkData& deepLinkData,
                                          const std::string& key);  // or empty

    // ---- What links do, for others as well: StoreLink.cpp and the like, each beside what it leads to ----

    static void OpenStore(UIAction uiAction);
    static void OpenVault(UIAction uiAction);
    static void RewardPlayerWithCoins(const std::string& voucherId);
    // A video for so many coins; for an empty text, as many as the store promises.
    static void StartV4VCClicked(const std::string& valueString);
    // Buys the store's product with this short code. `finishedIAP` is told once whether the player has it.
    static void MakePurchase(const std::string& shortCode, IAPEntryPoint entryPoint,
                             std::function<void(bool)> finishedIAP);
};

}  // namespace Slots
