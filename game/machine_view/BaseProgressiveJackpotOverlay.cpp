/*
 * Runs the opening and the two exits of a jackpot welcome dialog. Show remembers the current
 * location and switches to the welcome location. The okay button restores the remembered one,
 * while the back button leaves the machine view altogether.
 */
#include "game/machine_view/BaseProgressiveJackpotOverlay.h"

#include "engine/object/Described.h"
#include "game/machine_view/GameViewUIController.h"
#include "game/machine_view/SlotsCentralMessageDispatch.h"
#include "game/state/GameState.h"
#include "game/state/UIAction.h"
#include "game/ui/dialogs/OverlayManager.h"
#include "game/ui/widgets/ButtonDisableHandler.h"

namespace Slots {

DESCRIBED(BaseProgressiveJackpotOverlay, BaseOverlay);

void BaseProgressiveJackpotOverlay::OnCreated() {
    BaseOverlay::OnCreated();
    _backButton->OnClick().Add(this, &BaseProgressiveJackpotOverlay::BackButtonPressed);
    OkayButtonDisableHandler->Button()->OnClick().Add(this,
                                                      &BaseProgressiveJackpotOverlay::CloseButtonPressed);
}

void BaseProgressiveJackpotOverlay::Show(std::function<void(int)> finished) {
    _finished = std::move(finished);
    // This has to be read before the change below, or closing would lead back to the welcome
    // location.
    _startingLocation = TheGameState().CurrentLocation;
    TheGameState().ChangeLocation(GameLocation::MachineWelcome, UIAction::None);
}

void BaseProgressiveJackpotOverlay::CloseButtonPressed() {
    // Further presses are ignored once the dialog is leaving, so the location is not changed
    // twice.
    if (leaving) return;
    TheGameState().ChangeLocation(_startingLocation, UIAction::Button);
    HideOverlay(true);
}

void BaseProgressiveJackpotOverlay::BackButtonPressed() {
    using Hub = SlotsCentralMessageDispatch;
    // Going back is first announced as an intention, and the dialog acts only on the answer.
    // Another answer, or an overlay that is no longer showing by then, leaves everything as it is.
    Hub::Instance()->DispatchIntentionWithExplicitEventAction(
        Hub::UI_BACK, Hub::EVENT_BACK, Tied(this, [this](const std::string& answer) {
            if (answer != Hub::EVENT_BACK || !OverlayManager::Instance()->ShowingOverlay()) return;
            HideOverlay(true);
            if (const auto view = GameViewUIController::Instance()) view->LeaveView(true);
        }));
}

}  // namespace Slots
