/*
 * Runs a curve over game time as a routine, one call per frame.
 */
#include "engine/animation/Tween.h"

#include "engine/object/Clock.h"

namespace Engine {

Routine Tween(float seconds, Curve curve, std::function<void(float)> set) {
    const double start = Time().game;
    // A duration of zero skips the loop, and with it the division.
    for (double passed = 0; passed + kTimeRounding < seconds; passed = Time().game - start) {
        set(curve.Evaluate(float(passed / seconds)));
        co_await NextFrame();
    }
    set(curve.Evaluate(1));
}

Routine Tween(float seconds, std::function<void(float)> set) {
    return Tween(seconds, {{0, 0}, {1, 1}}, std::move(set));
}

}  // namespace Engine
