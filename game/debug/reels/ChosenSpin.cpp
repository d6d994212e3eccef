/*
 * Turns the stops kept in `DebugState` into a single gaffed spin request. `HookIn` installs the
 * function in `GameViewUIController`; it gives back an empty value if nothing is chosen, otherwise
 * whether the request was sent.
 */
#include "game/debug/reels/ChosenSpin.h"

#include "game/machine_view/GameViewUIController.h"
#include "game/slot/SlotsEngine.h"
#include "game/spin_service/DebugConfig.h"
#include "game/spin_service/RequestSpinMessage.h"
#include "game/state/GameState.h"

namespace Slots {

static bool HasFreeSpinStops(const DebugState& debug) {
    return debug.FreeSpinCustomStops && debug.FreeSpinCustomMachineName == SlotsEngineMachineName();
}

// Returns an empty value if the developer has not chosen any stops.
static std::optional<bool> RequestChosenStops(std::function<void(std::exception_ptr)> failed) {
    DebugState& debug = TheGameState().DebugState;
    const bool hasFreeSpinStops = HasFreeSpinStops(debug);
    if (!debug.CustomStops && !hasFreeSpinStops) return std::nullopt;
    RequestSpinMessage message;
    // If empty, the backend searches for stops that trigger free spins.
    message.Stops = debug.CustomStops.value_or(DebugState::Stops());
    message.ReelSetName = debug.CustomStops ? debug.CustomReelSetName : "";
    if (hasFreeSpinStops)
        SlotsEngineSetDebugConfig(std::make_shared<DebugConfig>(
            DebugConfig{0, *debug.FreeSpinCustomStops, debug.FreeSpinCustomReelSetName}));
    const bool isSent = SlotsEngineRequestGaffedSpin(message, std::move(failed));
    // The config is present only during the request and is cleared even if sending failed, so no
    // later spin picks it up.
    SlotsEngineSetDebugConfig(nullptr);
    // An unsent request keeps the choices for the next attempt; the resets below make a sent one
    // count once.
    if (!isSent) return false;
    debug.CustomStops.reset();
    if (hasFreeSpinStops) debug.FreeSpinCustomStops.reset();
    return true;
}

void ChosenSpin::HookIn() { GameViewUIController::RequestChosenSpin = RequestChosenStops; }

}  // namespace Slots
