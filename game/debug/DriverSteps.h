#pragma once

#include "game/core/DriverAdditions.h"

namespace Slots {

// The steps that scripts have for this game alone:
//
//     state                           prints a line of JSON: scenes, balances, machines, dialogs
//     service GetSpin late 5          what goes wrong with its next answer: refuse, late, silent or broken
//     outcome FreeSpins               the next spin is one that an author has named
//
// and what the game's parts have added. And `wait idle` gets its `PatientPlayer`, after their busy checks.
void AddDriverSteps();

namespace DriverSteps {

boost::json::object State();  // what `state` prints

}  // namespace DriverSteps
}  // namespace Slots
