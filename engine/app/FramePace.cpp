#include "engine/app/FramePace.h"

namespace Engine {

void FramePace::SetRate(int framesPerSecond) { _rate = std::max(framesPerSecond, 1); }
void FramePace::SetDisplayRate(int refreshesPerSecond) { _displayRate = refreshesPerSecond; }

// After a stall, missed frames are not made up for.
double FramePace::NextFrame(double now) {
    if (_displayRate <= 0) return _due = std::max(_due + 1. / _rate, now);

    // Presenting has just waited for a refresh of the display, and each frame lasts for the same number of
    // refreshes. The time counted here is a little early, so that only the display decides. If both did, a
    // frame would be dropped now and then, because the two clocks differ slightly.
    constexpr double kLead = 0.02;
    const double refresh = 1. / _displayRate, refreshes = std::max(1., std::round(1 / (_rate * refresh)));
    return _due = std::max(_due + (refreshes - kLead) * refresh, now + (refreshes - 1) * refresh);
}

}  // namespace Engine
