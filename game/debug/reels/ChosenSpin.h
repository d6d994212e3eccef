#pragma once

#include <exception>
#include <functional>

namespace Slots {

// What the reel selector has chosen decides the next spin, once. It is charged and paid like any other.
namespace ChosenSpin {

bool Waits();                                                  // never in the players' program
bool Request(std::function<void(std::exception_ptr)> failed);  // true if it was asked for

}  // namespace ChosenSpin

}  // namespace Slots
