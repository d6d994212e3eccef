#pragma once

#include "game/state/DeepLinkData.h"

namespace Slots {

class TopBarController;
enum class UIAction;

// Receives links from outside: first the loading sequence, later the screen that the player is on.
class IDeepLinkDelegate {
public:
    virtual ~IDeepLinkDelegate() = default;

    virtual void OnDeepLinkDefaultAction() = 0;  // called for a link that leads nowhere in the game
    virtual void OnDeepLinkNavigationAction(const DeepLinkData& deepLinkData) = 0;
};

// Follows links whose way depends on the scene: to the lobby, a machine, the gifts or the Facebook login.
class IDeepLinkHandler {
public:
    virtual ~IDeepLinkHandler() = default;

    virtual void HandleSpecialDeepLink(const DeepLinkData& deepLinkData, UIAction uiAction) = 0;
    virtual Engine::Ref<TopBarController> GetTopBarController() = 0;  // may be null
};

}  // namespace Slots
