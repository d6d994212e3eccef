/*
 * Checks in each frame whether the current machine's time has run out, and then stops automatic
 * spins and shows a notice whose callback leaves the view. It holds back while the reels spin or
 * an overlay covers the view.
 */
#include "game/machine_view/ClosingTime.h"

#include "engine/object/Described.h"
#include "game/core/text/Format.h"
#include "game/machine_view/GameViewUIController.h"
#include "game/state/GameState.h"
#include "game/state/machines/HowItOpens.h"
#include "game/state/machines/MachineProfile.h"
#include "game/state/player/SlotsGSPlayerState.h"
#include "game/ui/dialogs/OverlayManager.h"
#include "game/ui/dialogs/Overlays.h"

namespace Slots {

DESCRIBED(ClosingTime, Engine::Component);

bool ClosingTime::HasCome() {
    const auto machine = TheGameState().CurrentMachineProfile;
    // A machine without an expiration date doesn't close.
    if (!machine || machine->expirationDate.empty() || machine->HasValidExpiration()) return false;
    const auto& player = SlotsGSPlayerState::CurPlayerState;
    const auto state = player ? player->GetMachineState(machine->name) : nullptr;
    // A player without any state for this machine counts as not having unlocked it.
    return !state || state->unlocked.empty();
}

void ClosingTime::OnFrame() {
    const auto view = GameViewUIController::Instance();
    // The test for a covering overlay also keeps the notice from being opened again in each frame
    // while it covers the view.
    if (!view || view->IsSpinning() || !HasCome() || OverlayManager::Instance()->IsCovering()) return;
    view->SetAutoSpin(false);
    const MachineProfile& machine = *TheGameState().CurrentMachineProfile;
    Overlays::ShowNotice(
        "See You Again",
        Format("The weekend is over, and {0} closes.\n{1}.", machine.displayName, HowItOpens(machine)),
        [view] {
            // The view may be gone by the time this is called, so it is tested again.
            if (view) view->LeaveView(true);
        });
}

}  // namespace Slots
