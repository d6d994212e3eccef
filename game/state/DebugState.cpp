/*
 * Holds the changes to debug switches that take more than an assignment.
 */
#include "game/state/DebugState.h"

namespace Slots {

void DebugState::LeavingMachineReset() {
    DebugReelsType = DebugFreeSpinsType = -1;
    CustomStops.reset();
    LastCustomStops.reset();
}

void DebugState::SetStochasticTestModeEnabled(bool enabled) {
    // Each switching on restarts the sequence at 1; switching off leaves it where it was.
    if (enabled) StochasticTestModeSequence = 1;
    _StochasticTestModeEnabled = enabled;
}

void DebugState::SetLobbyScrollMultiplier(float multiplier) {
    if (multiplier > 0) _lobbyScrollMultiplier = multiplier;
}

}  // namespace Slots
