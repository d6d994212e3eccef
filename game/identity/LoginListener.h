#pragma once

#include <memory>

#include "game/core/events/EventChannels.h"

namespace Services {
class GSData;
}

namespace Slots {

// Handles a Facebook login in the middle of the game. The player may be a different one afterwards, so the
// data is loaded again before the scene is notified.
class LoginListener : public Engine::Component {
public:
    void OnSuccessfulLogin(bool argReloadLobbyScene);  // bound to the login screen's event

    virtual void OnPlayerDataUpdated();

private:
    void ReadPlayer();
    void TakePlayerState(const Services::GSData& playerData);
    Engine::Routine ReadPlayerAgain();
    void GoOn();

    bool _reloadsLobby = false;
    int _failures = 0;
    std::shared_ptr<EventIdentifier> _facebookLoginPlayerDataUpdated;

    AUTHORED(LoginListener, _facebookLoginPlayerDataUpdated, OnSuccessfulLogin)
};

}  // namespace Slots
