#pragma once

#include <functional>

#include "engine/animation/Curve.h"
#include "engine/object/Routine.h"

namespace Engine {

// A change over time: at once and then in each frame, `set` gets the curve's value for the part of the
// duration that has passed, from 0 to 1. The last call has the curve's value at 1, whatever the curve looks
// like, and what follows a tween always comes.
//
//     co_await Tween(0.3f, _flight, [&](float t) { coin.SetPosition(Lerp(from, to, t)); });
//     StartRoutine(Tween(0.2f, Curve::Linear(), [this](float t) { SetAlpha(1 - t); }));
Routine Tween(float seconds, Curve curve, std::function<void(float)> set);
Routine Tween(float seconds, std::function<void(float)> set);  // eased on both sides

}  // namespace Engine
