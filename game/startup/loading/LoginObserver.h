#pragma once

#include "game/startup/loading/LoadingStep.h"

namespace Slots {

class LoginViewController;

// Logs the player in, if possible without a question.
class LoginObserver : public LoadingStep {
public:
    LoginObserver() : LoadingStep({States::LOGIN_STATE, "loginStartupTime"}) {}

private:
    Engine::Routine Work() override;

    Engine::Ref<LoginViewController> loginViewController;

    AUTHORED(LoginObserver, loginViewController)
};

}  // namespace Slots
