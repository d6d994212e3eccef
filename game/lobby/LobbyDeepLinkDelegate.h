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

// Takes the links that arrive while the player is in the lobby, and carries out those that lead to something
// there: a machine, the gifts, the Facebook login.
class LobbyDeepLinkDelegate : public Engine::Component, public IDeepLinkDelegate, public IDeepLinkHandler {
public:
    bool PreparingToLeaveScene = false;  // for others to set and to read

    void OnDeepLinkDefaultAction() override {}
    void OnDeepLinkNavigationAction(const Slots::DeepLinkData& deepLinkData) override;
    void HandleSpecialDeepLink(const Slots::DeepLinkData& deepLinkData, UIAction uiAction) override;
    Engine::Ref<TopBarController> GetTopBarController() override;

    void FacebookLoginAction(UIAction uiAction);  // the login; after it, the game's page
    void LoginAndGoToLoadingView();
    void GoToLoadingView();
    void LoadScene(const std::string& sceneName);  // only the first way out is taken

    void LoadingMachine(const std::string& machineName);  // for content: the sound of setting out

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
