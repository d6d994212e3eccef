#pragma once

#include <memory>

#include "game/core/events/EventChannels.h"

namespace Services {
class GSData;
}

namespace Slots {

// The player has logged in with Facebook in the middle of the game, and may be another player now. This loads
// him anew and then tells the scene.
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
