#pragma once

#include "game/core/DriverAdditions.h"

namespace Slots {

// Adds the script steps that only this game has:
//
//     state                           prints a line of JSON: scenes, balances, machines, dialogs
//     service GetSpin late 5          spoils the next answer to GetSpin: refuse, late, silent or broken
//     outcome FreeSpins               makes the next spin one of the outcomes that authors have named
//
// Further steps are added by the parts of the game. This function also connects `wait idle` with the
// `PatientPlayer`, which acts after the busy checks of these parts.
void AddDriverSteps();

namespace DriverSteps {

boost::json::object State();  // the data that `state` prints

}  // namespace DriverSteps
}  // namespace Slots
