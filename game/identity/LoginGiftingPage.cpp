/*
 * Sends a player from the gifts page to the Facebook login by recording the wish in the game state
 * and loading the loading scene.
 */
#include "game/identity/LoginGiftingPage.h"

#include "engine/object/Described.h"
#include "engine/ui/Button.h"
#include "game/audio/AudioManager.h"
#include "game/state/GameState.h"
#include "game/state/MasterSceneNames.h"
#include "game/state/UIAction.h"
#include "game/ui/SlotsUtils.h"

namespace Slots {

DESCRIBED(LoginGiftingPage, GiftingPage);

void LoginGiftingPage::OnCreated() {
    LoginButton->OnClick().Add(this, [] { LogIn(); });
}

void LoginGiftingPage::LogIn() {
    AudioManager::Instance()->Trigger("button_press_event");
    // Both values are set before the scene is loaded. LoginViewController::ChooseLogin reads
    // LoginToFacebook as a login the player asked for.
    TheGameState().ReturnToGiftingView = true;
    TheGameState().LoginState = LoginState::LoginToFacebook;
    SlotsUtils::LoadScene(std::string(MasterSceneNames::s_LoadingView));
}

void LoginGiftingPage::Showing() {
    TheGameState().ChangeLocation(GameLocation::GiftsLogin, UIAction::Unknown);
}

}  // namespace Slots
