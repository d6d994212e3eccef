#pragma once

#include <chrono>
#include <cstdint>
#include <random>

namespace Engine {

// A moment in universal time, in steps of 100 nanoseconds. Every time in the game is one; only texts show it
// as local time.
using TimeSpan = std::chrono::duration<std::int64_t, std::ratio<1, 10'000'000>>;
using Instant = std::chrono::sys_time<TimeSpan>;

// The times of the running frame. Game time stands still within a frame and follows the scale; real time does
// not follow it.
struct FrameTime {
    double game = 0;
    double real = 0;
    float delta = 0;
    float realDelta = 0;
    std::uint64_t number = 0;
    float scale = 1;
};
const FrameTime& Time();
void SetTimeScale(float scale);

// Seconds that a sum of frames may lack and still count as full: a tenth of a second is six frames, not
// seven.
inline constexpr double kTimeRounding = 1e-6;

// The device's clock. A script or a test holds it still and moves it with the frames, so that a run repeats
// exactly.
Instant Now();
std::int64_t SecondsNow();  // since 1970
void HoldClock(Instant now);
void ReleaseClock();
std::chrono::seconds LocalOffset(Instant at);  // what local time is ahead of universal time

// The one source of chance on the main thread.
std::mt19937_64& Random();
void SeedRandom(std::uint64_t seed);
int RandomInteger(int from, int to);       // without `to`; `from` if there is nothing between them
float RandomNumber(float from, float to);  // both ends included

// For the frame loop alone.
void AdvanceTime(float realSeconds);
void ResetTime();

}  // namespace Engine
