#pragma once

#include "engine/scene/Component.h"

namespace Slots {

// The screen where players choose between guest and Facebook login.
class LoginViewController : public Engine::Component {
public:
    void ShowLogin() {}
    void StartLogin() {}
};

}  // namespace Slots
