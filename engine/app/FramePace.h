#pragma once

namespace Engine {

// Tells when frames begin, in seconds. Each frame is due a fixed time after the last one was due, and not
// after it has come, so that delays do not add up.
class FramePace {
public:
    void SetRate(int framesPerSecond);
    void SetDisplayRate(int refreshesPerSecond);  // 0 if presenting does not wait for the display

    double NextFrame(double now);

private:
    int _rate = 60, _displayRate = 0;
    double _due = 0;
};

}  // namespace Engine
