/*
 * Runs one timed step along a curve, as a routine that other effects await.
 */
#include "game/effects/CurvePhase.h"

#include <algorithm>

#include "engine/object/Clock.h"

namespace Slots {

Engine::Routine CurvePhase(float seconds, Engine::Curve curve, std::function<void(float)> set) {
    float passed = 0, progress = 0;
    while (progress < 1) {
        passed += Engine::Time().delta;
        // If `seconds` is 0, this takes the 1 at once and never divides by zero.
        progress = passed < seconds ? curve.Evaluate(passed / seconds) : 1;
        set(std::clamp(progress, 0.f, 1.f));
        co_await Engine::NextFrame();
    }
}

}  // namespace Slots
