#pragma once

#include <functional>

#include "engine/animation/Curve.h"
#include "engine/object/Routine.h"

namespace Engine {

// Changes something over time. `set` is called at once and in each frame, with the curve's value at the share
// of the duration that has passed. The last call always has the curve's value at 1.
//
//     co_await Tween(0.3f, _flight, [&](float t) { coin.SetPosition(Lerp(from, to, t)); });
//     StartRoutine(Tween(0.2f, Curve::Linear(), [this](float t) { SetAlpha(1 - t); }));
Routine Tween(float seconds, Curve curve, std::function<void(float)> set);
Routine Tween(float seconds, std::function<void(float)> set);  // eased on both sides

}  // namespace Engine
