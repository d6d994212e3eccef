#pragma once

namespace Engine {

// Tells when frames begin, in seconds. Each is counted from when the last was due, not from when it came: so
// what a sleep takes too long does not add up.
class FramePace {
public:
    void SetRate(int framesPerSecond);
    void SetDisplayRate(int refreshesPerSecond);  // 0: presenting does not wait for the display

    double NextFrame(double now);

private:
    int _rate = 60, _displayRate = 0;
    double _due = 0;
};

}  // namespace Engine
