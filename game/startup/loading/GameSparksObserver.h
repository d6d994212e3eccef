#pragma once

#include "game/startup/loading/LoadingStep.h"

namespace Services {
class GSData;
}

namespace Slots {

class LoginViewController;

// Loads the backend's configuration and the player's data after the login.
class GameSparksObserver : public LoadingStep {
public:
    GameSparksObserver()
        : LoadingStep({States::GAMESPARKS_STATE, "gameSparksStartupTime", {States::LOGIN_STATE}}) {}

private:
    Engine::Routine Work() override;
    bool LoadGameState();
    static void SetDisplayName();
    void SetupPlayerState();
    static void SetUpClubs();
    void TakePlayerState(const Services::GSData& playerData);

    Engine::Ref<LoginViewController> loginViewController;
    int _propertySets = 0;  // the number of property sets that have arrived
    bool _isUpdatingPlayerState = false, _hasPlayerState = false;

    AUTHORED(GameSparksObserver, loginViewController)
};

}  // namespace Slots
