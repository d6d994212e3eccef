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
    void TakePlayerState(const Services::GSData& playerData);
    void GoOn();

    bool _reloadsLobby = false;
    std::shared_ptr<EventIdentifier> _facebookLoginPlayerDataUpdated;

    AUTHORED(LoginListener, _facebookLoginPlayerDataUpdated, OnSuccessfulLogin)
};

}  // namespace Slots
