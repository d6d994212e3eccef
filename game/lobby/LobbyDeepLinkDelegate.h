#pragma once

#include <memory>
#include <string>

#include "engine/scene/Component.h"
#include "game/state/DeepLinkData.h"
#include "game/ui/deep_links/IDeepLinkDelegate.h"

namespace Slots {

class MachineComingSoonController;
class PreviewWindowController;
class RetrievalIdentifier;

// Receives the links that arrive while the player is in the lobby, and carries out those that lead to
// something in the lobby: a machine, the gifts, the Facebook login.
class LobbyDeepLinkDelegate : public Engine::Component, public IDeepLinkDelegate, public IDeepLinkHandler {
public:
    bool PreparingToLeaveScene = false;  // set and read by other classes

    void OnDeepLinkDefaultAction() override {}
    void OnDeepLinkNavigationAction(const Slots::DeepLinkData& deepLinkData) override;
    void HandleSpecialDeepLink(const Slots::DeepLinkData& deepLinkData, UIAction uiAction) override;
    Engine::Ref<TopBarController> GetTopBarController() override;

    // Starts the login, or opens the game's Facebook page if the player is logged in.
    void FacebookLoginAction(UIAction uiAction);
    void LoginAndGoToLoadingView();
    void GoToLoadingView();
    void LoadScene(const std::string& sceneName);  // ignores all calls after the first

    // Called by content; plays the sound for entering a machine.
    void LoadingMachine(const std::string& machineName);

    void OnStarted() override;

private:
    void ShowPreviewWindow(const std::string& machineId);

    std::shared_ptr<RetrievalIdentifier> _topBarControllerRetrievalIdentifier;
    Engine::Ref<PreviewWindowController> _previewWindow;
    Engine::Ref<MachineComingSoonController> _comingSoonWindow;
    AUTHORED(LobbyDeepLinkDelegate, _topBarControllerRetrievalIdentifier, _previewWindow, _comingSoonWindow,
             LoadingMachine)
};

}  // namespace Slots
