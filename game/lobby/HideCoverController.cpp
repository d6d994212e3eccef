/*
 * Waits the authored number of seconds after the start, then hides the cover and sends an event
 * from the callback.
 */
#include "game/lobby/HideCoverController.h"

#include "engine/object/Described.h"
#include "game/ui/dialogs/Overlays.h"

namespace Slots {

using Engine::Component;
DESCRIBED(HideCoverController, Component);

void HideCoverController::OnStarted() { StartRoutine(HideCover()); }

Engine::Routine HideCoverController::HideCover() {
    co_await Engine::Seconds(_timeToWaitBeforeHidingOverlay);
    // The callback holds its own copy of the identifier, so it does not need this component to be
    // there still.
    Overlays::HideCoverController([identifier = _hidingLoadingScreen] { SendTo(identifier); });
}

}  // namespace Slots
