#pragma once

#include "game/state/DeepLinkData.h"

namespace Slots {

class TopBarController;
enum class UIAction;

// Whoever takes the links that come from outside: the loading sequence, then the screen that the player is
// in.
class IDeepLinkDelegate {
public:
    virtual ~IDeepLinkDelegate() = default;

    virtual void OnDeepLinkDefaultAction() = 0;  // an address has come that leads nowhere in the game
    virtual void OnDeepLinkNavigationAction(const DeepLinkData& deepLinkData) = 0;
};

// How links are carried out that depend on the scene: to the lobby, a machine, the gifts or the Facebook
// login.
class IDeepLinkHandler {
public:
    virtual ~IDeepLinkHandler() = default;

    virtual void HandleSpecialDeepLink(const DeepLinkData& deepLinkData, UIAction uiAction) = 0;
    virtual Engine::Ref<TopBarController> GetTopBarController() = 0;  // may be none
};

}  // namespace Slots
