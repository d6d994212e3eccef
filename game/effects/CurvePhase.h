#pragma once

#include <functional>

#include "engine/animation/Curve.h"
#include "engine/object/Routine.h"

namespace Slots {

// One step of a motion: in each frame `set` gets what the curve has reached, from 0 to 1. It is over when
// that is 1, and when its time is; the last value is seen for a frame before the next step begins.
Engine::Routine CurvePhase(float seconds, Engine::Curve curve, std::function<void(float)> set);

}  // namespace Slots
