#include "game/startup/loading/LoginObserver.h"

#include "engine/object/Described.h"
#include "game/core/facebook/Facebook.h"
#include "game/identity/LoginViewController.h"
#include "game/platform_services/gdpr/GDPRUtil.h"
#include "game/state/GameState.h"
#include "game/state/SlotsGlobals.h"

namespace Slots {

DESCRIBED(LoginObserver, LoadingStep);

Engine::Routine LoginObserver::Work() {
    // Waits until the player has read the notice about what is lost, because the login could not
    // receive answers to its own prompts before.
    while (TheGameState().SavedGameLoss != SavedGameLoss::None) co_await Engine::NextFrame();
    co_await Engine::Until([] {
        const auto& consent = SlotsGlobals::GDPRUtil;
        return consent && (!consent->GDPREnabled() || consent->ConsentGiven());
    });
    _payload->StartTime = timer;
    Facebook& facebook = Facebook::Instance();
    facebook.Initialize();
    co_await Engine::NextFrame();

    loginViewController->StartLogin();
    co_await Engine::Until([this] { return loginViewController->LoginSuccess.has_value(); });
    if (!loginViewController->SuccessfullyLoggedIn()) loginViewController->ShowLogin();
    co_await Engine::Until([this] { return loginViewController->SuccessfullyLoggedIn(); });

    if (facebook.UserLoggedIn()) {
        facebook.RetrieveGrantedPermissions();
        facebook.LoadPlayerInformation();
    }
    Report(1);
    Succeed();
}

}  // namespace Slots
