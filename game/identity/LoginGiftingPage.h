#pragma once

#include "game/social/gifting/GiftingPage.h"

namespace Engine {
class Button;
}

namespace Slots {

// Gifts go to Facebook friends, so who is not logged in there finds this page. Its way leads through the
// loading scene and back to the gifts.
class LoginGiftingPage : public GiftingPage {
public:
    void Showing() override;
    void OnCreated() override;

private:
    static void LogIn();

    Engine::Ref<Engine::Button> LoginButton;

    AUTHORED(LoginGiftingPage, LoginButton)
};

}  // namespace Slots
