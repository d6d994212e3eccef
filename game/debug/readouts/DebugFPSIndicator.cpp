/*
 * Measures the frame rate in an endless routine, one pass per frame, with separate timers for the
 * text and the minimum.
 */
#include "game/debug/readouts/DebugFPSIndicator.h"

#include "engine/object/Clock.h"
#include "engine/object/Described.h"
#include "game/core/text/Format.h"

namespace Slots {

using Engine::Component;
DESCRIBED(DebugFPSIndicator, Component);

Engine::Routine DebugFPSIndicator::Measure() {
    constexpr float lowResetInterval = 1, kShortestFrame = 0.001f;
    // Starting sinceDisplay at a full interval makes the first measured frame write the text.
    float smoothed = 0, lowest = 0, shownLow = 0, sinceLow = 0, sinceDisplay = displayInterval;
    for (;; co_await Engine::NextFrame()) {
        const float seconds = Engine::Time().delta;
        if (seconds <= kShortestFrame) continue;
        const float rate = 1 / seconds;
        // With snappiness 1, a frame of 0.02 s (rate 50) moves 60 to 59.8.
        smoothed =
            smoothed == 0 ? rate : std::lerp(smoothed, rate, std::clamp(snappiness * seconds, 0.f, 1.f));
        if ((sinceDisplay += seconds) >= displayInterval) {
            sinceDisplay -= displayInterval;
            TextForFPS->SetText(Format("{0}fps (low:{1}) ", int(smoothed), int(shownLow)));
        }
        if ((sinceLow += seconds) >= lowResetInterval) {
            sinceLow -= lowResetInterval;
            // The new minimum starts from the smoothed rate, because from 0 it could never rise.
            shownLow = std::exchange(lowest, smoothed);
        }
        lowest = std::min(lowest, rate);
    }
}

}  // namespace Slots
