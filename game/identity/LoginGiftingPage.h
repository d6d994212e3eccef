#pragma once

#include "game/social/gifting/GiftingPage.h"

namespace Engine {
class Button;
}

namespace Slots {

// Gifts are sent to Facebook friends, so players who are not logged in to Facebook see this page. The login
// goes through the loading scene and then back to the gifts.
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
