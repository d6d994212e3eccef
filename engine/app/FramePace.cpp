#include "engine/app/FramePace.h"

namespace Engine {

void FramePace::SetRate(int framesPerSecond) { _rate = std::max(framesPerSecond, 1); }
void FramePace::SetDisplayRate(int refreshesPerSecond) { _displayRate = refreshesPerSecond; }

// After a stall nothing is caught up.
double FramePace::NextFrame(double now) {
    if (_displayRate <= 0) return _due = std::max(_due + 1. / _rate, now);

    // Presenting has just waited for a refresh, and every frame stays for the same number of them. Our own
    // count runs a little ahead, and holds only where the display does not hold us: two clocks that nearly
    // agree would drop a frame now and then.
    constexpr double kLead = 0.02;
    const double refresh = 1. / _displayRate, refreshes = std::max(1., std::round(1 / (_rate * refresh)));
    return _due = std::max(_due + (refreshes - kLead) * refresh, now + (refreshes - 1) * refresh);
}

}  // namespace Engine
