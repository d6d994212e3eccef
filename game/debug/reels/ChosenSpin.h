#pragma once

namespace Slots {

// What the reel selector has chosen decides the next spin, once. It is charged and paid like any other.
namespace ChosenSpin {

void HookIn();  // only the development program does

}  // namespace ChosenSpin

}  // namespace Slots
