#pragma once

#include <chrono>
#include <cstdint>
#include <random>
#include <string>

namespace Engine {

// A moment in universal time, in steps of 100 nanoseconds. The game keeps all times so; only texts show local
// time.
using TimeSpan = std::chrono::duration<std::int64_t, std::ratio<1, 10'000'000>>;
using Instant = std::chrono::sys_time<TimeSpan>;

// The times of the running frame. Both stand still within a frame; only game time follows the scale.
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

// Frame times are added up as floating point numbers. A wait is over when so little of it is left, or a tenth
// of a second would take seven frames in place of six.
inline constexpr double kTimeRounding = 1e-6;

// The device's clock. A script or a test holds it still and moves it with the frames, so that a run repeats
// exactly.
Instant Now();
std::int64_t SecondsNow();  // since 1970
// What has passed between two calls has passed for the player, too: it goes on while the computer sleeps, and
// setting the clock does not change it.
TimeSpan Uptime();
void HoldClock(Instant now);
void ReleaseClock();
std::chrono::seconds LocalOffset(Instant at);  // by which local time is ahead of universal time
// Moves the device to a zone, such as "Asia/Tokyo". If empty, it is where the computer is, or, with a clock
// that is held, in universal time.
void SetZone(const std::string& name);

// All chance on the main thread comes from here, so that a seeded run repeats exactly.
std::mt19937_64& Random();
void SeedRandom(std::uint64_t seed);
int RandomInteger(int from, int to);       // below `to`; `from` if `to` is not larger
float RandomNumber(float from, float to);  // both ends included

// For the frame loop alone.
void AdvanceTime(float realSeconds);
void ResetTime();

}  // namespace Engine
