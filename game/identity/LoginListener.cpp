/*
 * Reloads the player after a login and then notifies the scene. ReadPlayer requests the data,
 * TakePlayerState checks and applies it, and GoOn sends the event, after refreshing the lobby if
 * that was wanted. Data that can't be used leads to a limited number of new attempts and then to
 * the loading scene. The steps are chained by callbacks, with the loading indicator shown from the
 * start.
 */
#include "game/identity/LoginListener.h"

#include "engine/object/Described.h"
#include "engine/object/Log.h"
#include "game/analytics/AnalyticsDispatcher.h"
#include "game/backend/data_retrieval/ExternalDataRepository.h"
#include "game/backend/data_retrieval/ILobbyInformation.h"
#include "game/backend/data_retrieval/IPlayerInformation.h"
#include "game/backend/events/GSPlayerStateUtils.h"
#include "game/backend/events/GSVavurUtils.h"
#include "game/core/facebook/Facebook.h"
#include "game/identity/PlayerStateSync.h"
#include "game/state/GameState.h"
#include "game/state/MasterSceneNames.h"
#include "game/state/player/SlotsGSPlayerState.h"
#include "game/ui/SlotsUtils.h"
#include "game/ui/dialogs/Overlays.h"

namespace Slots {

using Engine::Component;
DESCRIBED(LoginListener, Component);

void LoginListener::OnSuccessfulLogin(bool argReloadLobbyScene) {
    Overlays::ShowLoadingIndicatorOverlay();
    _reloadsLobby = argReloadLobbyScene;
    // Each login gets its full number of attempts, whatever happened in an earlier one.
    _failures = 0;
    if (Facebook& facebook = Facebook::Instance(); facebook.UserLoggedIn()) {
        facebook.RetrieveGrantedPermissions();
        facebook.LoadPlayerInformation();
    }
    ReadPlayer();
}

void LoginListener::ReadPlayer() {
    ExternalDataRepository::Instance().PlayerInformation().Initialize(
        Tied(this, [this](const Services::GSData& playerData) { TakePlayerState(playerData); }));
}

void LoginListener::TakePlayerState(const Services::GSData& playerData) try {
    const auto before = SlotsGSPlayerState::CurPlayerState;
    // A state equal to the one before counts as no answer, just like data that could not be taken
    // over.
    if (!TakeOverPlayerState(playerData) || SlotsGSPlayerState::CurPlayerState == before) {
        StartRoutine(ReadPlayerAgain());
        return;
    }
    // The login continues only in this callback. The request after it has an empty callback, so
    // nothing waits for it.
    GSPlayerStateUtils::UpdatePlayerGlobalProgressiveState(Tied(this, [this] { GoOn(); }));
    GSVavurUtils::GetVavurData({});
} catch (const std::exception& failure) {
    // An exception ends the login here: there is no new attempt, and the scene is not notified.
    Overlays::HideLoadingIndicatorOverlay();
    Engine::LogError(std::string("There was a fatal error while attempting to initialize the player state "
                                 "after Facebook Login: ") +
                     failure.what());
}

// The data on the screen may belong to another player by now. So without an answer the game starts again from
// the loading scene.
Engine::Routine LoginListener::ReadPlayerAgain() {
    constexpr int kAttempts = 3;
    // The first and second failures each wait a second and read again; the third makes the count 3
    // and goes to the loading scene.
    if (++_failures < kAttempts) {
        co_await Engine::Seconds(1);
        co_return ReadPlayer();
    }
    Overlays::HideLoadingIndicatorOverlay();
    // Loading instead of LoginToFacebook, so the next login is not taken for one that the player
    // asked for.
    TheGameState().LoginState = LoginState::Loading;
    SlotsUtils::LoadScene(std::string(MasterSceneNames::s_LoadingView));
}

void LoginListener::GoOn() {
    AnalyticsDispatcher::Dispatch(AnalyticsDispatcher::CreateUserInfoEvent("Fb Connection"));
    // The flag is cleared as it is read, so one login refreshes the lobby once. The event then
    // waits for the lobby data.
    if (std::exchange(_reloadsLobby, false))
        return ExternalDataRepository::Instance().LobbyInformation().UpdateLobbyInformation(
            Tied(this, [this] { OnPlayerDataUpdated(); }));
    SendTo(_facebookLoginPlayerDataUpdated);
    Overlays::HideLoadingIndicatorOverlay();
}

void LoginListener::OnPlayerDataUpdated() { SendTo(_facebookLoginPlayerDataUpdated); }

}  // namespace Slots
