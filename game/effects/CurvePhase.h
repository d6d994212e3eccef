#pragma once

#include <functional>

#include "engine/animation/Curve.h"
#include "engine/object/Routine.h"

namespace Slots {

// Runs one step of a motion. In each frame `set` gets the value of the curve, from 0 to 1. The step ends when
// this value reaches 1, or when the time is over. The last value is visible for one frame before the next
// step begins.
Engine::Routine CurvePhase(float seconds, Engine::Curve curve, std::function<void(float)> set);

}  // namespace Slots
