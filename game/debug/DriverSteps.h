#pragma once

namespace Slots {

// The steps that scripts have for this game alone:
//
//     state                           prints a line of JSON: scenes, balances, machines, dialogs
//     service GetSpin late 5          what goes wrong with its next answer: refuse, late, silent or broken
//     outcome FreeSpins               the next spin is one that an author has named
//
// And for `wait idle` it tells what still goes on, and answers dialogs that wait for the player.
void AddDriverSteps();

}  // namespace Slots
