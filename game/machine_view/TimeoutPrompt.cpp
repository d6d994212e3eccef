/*
 * Shows the timeout prompt over a backdrop and, once it is confirmed, sends the player out of the
 * machine or back to the loading scene.
 */
#include "game/machine_view/TimeoutPrompt.h"

#include "engine/object/Described.h"
#include "engine/ui/Button.h"
#include "game/machine_view/GameViewUIController.h"
#include "game/state/GameState.h"
#include "game/state/MasterSceneNames.h"
#include "game/ui/SlotsUtils.h"

namespace Slots {

DESCRIBED(TimeoutPrompt, Overlay);

void TimeoutPrompt::OverlayAwake() { OkayButton->OnClick().Add(this, &TimeoutPrompt::OkayButtonPressed); }

void TimeoutPrompt::Show() {
    AddOverlayAnimation(nullptr, DarkBackdrop);
    ShowPrompt();
}

void TimeoutPrompt::OkayButtonPressed() {
    HidePrompt(RightOrCenter);
    // In a machine, leaving the view is enough. Anywhere else the login state goes back to
    // `Loading` before the loading scene is requested.
    if (const auto view = GameViewUIController::Instance(); view && TheGameState().InGameScene())
        return view->LeaveView(true);
    TheGameState().LoginState = LoginState::Loading;
    SlotsUtils::LoadScene(std::string(MasterSceneNames::s_LoadingView));
}

}  // namespace Slots
