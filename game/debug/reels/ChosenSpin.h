#pragma once

namespace Slots {

// Uses the stops from the reel selector for the next spin, once. This spin is charged and paid like any
// other.
namespace ChosenSpin {

void HookIn();  // called only by the development program

}  // namespace ChosenSpin

}  // namespace Slots
