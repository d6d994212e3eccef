#include "engine/app/FramePace.h"

namespace Engine {

void FramePace::SetRate(int framesPerSecond) { _rate = std::max(framesPerSecond, 1); }
void FramePace::SetDisplayRate(int refreshesPerSecond) { _displayRate = refreshesPerSecond; }

// After a stall nothing is caught up.
double FramePace::NextFrame(double now) { return _due = std::max(_due + FrameLength(), now); }

// Every frame stays for the same number of refreshes. It is ready a little early, so that the display sets
// the pace: two clocks that nearly agree would drop a frame now and then.
double FramePace::FrameLength() const {
    if (_displayRate <= 0) return 1. / _rate;
    constexpr double kLead = 0.02;
    const double refreshes = std::max(1., std::round(double(_displayRate) / _rate));
    return (refreshes - kLead) / _displayRate;
}

}  // namespace Engine
