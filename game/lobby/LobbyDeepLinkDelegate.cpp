/*
 * Carries out links that lead to something in the lobby, and changes the scene for the Facebook
 * login. At its start the delegate registers itself with the link classes and then works off the
 * links stored in the game state. A navigation link is passed on to DeepLinkActionManager, while a
 * special one is decided here and ends in a window for a machine, the gifting overlay or the
 * login. Scene changes go through the current LobbyScreen, so there must be one. A separate
 * listener opens the tile lobby again when the player's data has been updated.
 */
#include "game/lobby/LobbyDeepLinkDelegate.h"

#include "engine/object/Described.h"
#include "engine/object/Log.h"
#include "engine/scene/Content.h"
#include "game/audio/AudioManager.h"
#include "game/backend/data_retrieval/ExternalDataRepository.h"
#include "game/backend/data_retrieval/ILobbyInformation.h"
#include "game/backend/data_retrieval/IMachineInformation.h"
#include "game/core/device/DeviceManager.h"
#include "game/core/facebook/Facebook.h"
#include "game/identity/LoginListener.h"
#include "game/lobby/LobbyScreen.h"
#include "game/lobby/preview/MachineComingSoonController.h"
#include "game/lobby/preview/PreviewWindowController.h"
#include "game/lobby/tiles/LobbyTileInformation.h"
#include "game/machine_view/TopBarController.h"
#include "game/state/GameState.h"
#include "game/state/MasterSceneNames.h"
#include "game/state/UIAction.h"
#include "game/ui/SlotsUtils.h"
#include "game/ui/deep_links/DeepLinkActionManager.h"
#include "game/ui/deep_links/DeepLinkListener.h"
#include "game/ui/dialogs/Overlays.h"
#include "game/ui/retrieval/RetrievalIdentifier.h"

namespace Slots {

using Engine::Component;
DESCRIBED(LobbyDeepLinkDelegate, Component);

// Also carries out the link that has brought the player back to the lobby.
void LobbyDeepLinkDelegate::OnStarted() {
    DeepLinkListener::DeepLinkDelegate = this;
    DeepLinkActionManager::DeepLinkHandler = this;
    // Each link is taken out of the game state as it is read, so opening the lobby again does not
    // carry it out twice. The registration above comes first, so that a handler is in place when
    // the launch link passes through DeepLinkActionManager.
    if (const auto link = std::exchange(TheGameState().DeepLinkData, nullptr))
        HandleSpecialDeepLink(*link, UIAction::DeepLink);
    if (const auto link = std::exchange(TheGameState().LaunchDeepLinkData, nullptr))
        OnDeepLinkNavigationAction(*link);
}

void LobbyDeepLinkDelegate::OnDeepLinkNavigationAction(const Slots::DeepLinkData& deepLinkData) {
    Overlays::RemoveAllOverlays();
    DeepLinkActionManager().GoToLocation(deepLinkData, UIAction::DeepLink);
}

void LobbyDeepLinkDelegate::HandleSpecialDeepLink(const Slots::DeepLinkData& deepLinkData, UIAction) {
    switch (deepLinkData.DeepLinkNavigationLocation) {
        case DeepLinkNavigationLocation::machine: {
            const std::string id = DeepLinkActionManager::GetParameterString(deepLinkData, "id");
            if (!id.empty()) return ShowPreviewWindow(id);
            // No machine opens without an id, so the mark for the daily challenge must not stay
            // behind for a machine that is opened later.
            TheGameState().IsDailyChallengeMachine = false;
            return Engine::LogError("machine navigation does not contain argument for machine name");
        }
        case DeepLinkNavigationLocation::facebookLogin: return FacebookLoginAction(UIAction::DeepLink);
        case DeepLinkNavigationLocation::gifting:
            Overlays::RemoveAllOverlays();
            return Overlays::ShowGiftingOverlay();
        default: return;
    }
}

// The id comes from outside the game, so only machines of the lobby's list are accepted: the id becomes a
// part of file names and addresses.
void LobbyDeepLinkDelegate::ShowPreviewWindow(const std::string& machineId) {
    const auto machine =
        ExternalDataRepository::Instance().LobbyInformation().GetMachineInformation(machineId);
    if (!machine) return Engine::LogError("A link leads to a machine that the lobby does not have");
    // Open overlays are removed only now that the machine is known, so a link with a wrong id
    // leaves the screen as it was.
    Overlays::RemoveAllOverlays();
    // A machine that is still to come gets a window of its own, which needs only the tile. The
    // preview below is told the id and whether the player has unlocked the machine.
    if (const auto tile = LobbyTileInformation::Of(*machine); tile.IsComingSoon())
        return Engine::Content::Copy(*_comingSoonWindow).Show(tile);
    PreviewWindowController& window = Engine::Content::Copy(*_previewWindow);
    window.StartRoutine(window.Initialize(machineId, machine->Unlocked()));
}

void LobbyDeepLinkDelegate::FacebookLoginAction(UIAction uiAction) {
    if (!Facebook::Instance().UserLoggedIn()) return LoginAndGoToLoadingView();
    DeviceManager::LaunchApp(SlotsUtils::FacebookURL());
    // LobbyViewController changes this location back to Lobby when the application regains the
    // focus.
    TheGameState().ChangeLocation(GameLocation::Facebook, uiAction);
}

void LobbyDeepLinkDelegate::LoginAndGoToLoadingView() {
    // Set before the scene changes, so that it is in place when the loading view opens.
    TheGameState().LoginState = LoginState::LoginToFacebook;
    GoToLoadingView();
}
void LobbyDeepLinkDelegate::GoToLoadingView() { LoadScene(std::string(MasterSceneNames::s_LoadingView)); }
void LobbyDeepLinkDelegate::LoadScene(const std::string& sceneName) {
    LobbyScreen::Instance()->LoadScene(sceneName);
}

void LobbyDeepLinkDelegate::LoadingMachine(const std::string&) {
    AudioManager::Instance()->TriggerOneShot("lobby_machine_start_event");
}

Engine::Ref<TopBarController> LobbyDeepLinkDelegate::GetTopBarController() {
    // Without an authored identifier there is no top bar to find, so callers must expect null.
    return _topBarControllerRetrievalIdentifier
               ? _topBarControllerRetrievalIdentifier->RetrieveObject<TopBarController>()
               : nullptr;
}

// After a login in the lobby the player may be a different one, so the lobby is opened again.
class LobbyLoginListener : public LoginListener {
public:
    void OnPlayerDataUpdated() override {
        LoginListener::OnPlayerDataUpdated();
        using namespace MasterSceneNames;
        // This goes to SlotsUtils directly, so the lobby's rule of a single scene change does not
        // hold it back.
        SlotsUtils::LoadScenes(
            {std::string(s_Lobby_Hud), std::string(s_Lobby_Background), std::string(s_Lobby_Tiles)});
    }
};
DESCRIBED(LobbyLoginListener, LoginListener);

}  // namespace Slots
