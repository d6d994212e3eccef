/*
 * Keeps the frame times and the device clock, and is the source of chance. `AdvanceTime` moves the
 * frame times and, if the clock is held, the clock along with them. `Now`, `SecondsNow` and
 * `Uptime` read the held value while there is one, and the system's clocks otherwise.
 */
#include "engine/object/Clock.h"

#include <atomic>
#include <ctime>
#include <limits>

namespace Engine {
namespace {

FrameTime frameTime;
// Atomic because workers ask for the time, too.
constexpr TimeSpan::rep kReleased = std::numeric_limits<TimeSpan::rep>::min();
// Either the held time in steps or `kReleased`, so that one atomic value tells both whether the
// clock is held and where it stands.
std::atomic<TimeSpan::rep> heldClock = kReleased;
std::atomic<bool> hasZone = false;

}  // namespace

const FrameTime& Time() { return frameTime; }
void SetTimeScale(float scale) { frameTime.scale = std::max(scale, 0.f); }

void AdvanceTime(float realSeconds) {
    frameTime.realDelta = realSeconds;
    frameTime.delta = realSeconds * frameTime.scale;
    frameTime.real += realSeconds;
    frameTime.game += frameTime.delta;
    ++frameTime.number;
    // Follows real seconds, not the scale: at scale 0 game time stands still, but a frame of 0.5
    // seconds moves the held clock on by 5,000,000 steps.
    if (heldClock != kReleased)
        heldClock += std::chrono::duration_cast<TimeSpan>(std::chrono::duration<double>(realSeconds)).count();
}

void ResetTime() { frameTime = {}; }

Instant Now() {
    // Read once, because another thread could release the clock between the test and the use.
    const TimeSpan::rep held = heldClock;
    if (held != kReleased) return Instant(TimeSpan(held));
    return std::chrono::time_point_cast<TimeSpan>(std::chrono::system_clock::now());
}
std::int64_t SecondsNow() { return Now().time_since_epoch() / std::chrono::seconds(1); }
TimeSpan Uptime() {
    const TimeSpan::rep held = heldClock;
    if (held != kReleased) return TimeSpan(held);
    std::timespec passed{};
    clock_gettime(CLOCK_BOOTTIME, &passed);
    return std::chrono::duration_cast<TimeSpan>(std::chrono::seconds(passed.tv_sec) +
                                                std::chrono::nanoseconds(passed.tv_nsec));
}
void HoldClock(Instant now) { heldClock = now.time_since_epoch().count(); }
void ReleaseClock() { heldClock = kReleased; }

std::chrono::seconds LocalOffset(Instant at) {
    if (heldClock != kReleased && !hasZone) return {};  // a run that repeats does so in every time zone
    const std::time_t seconds =
        std::chrono::duration_cast<std::chrono::seconds>(at.time_since_epoch()).count();
    std::tm local{};
    localtime_r(&seconds, &local);
    return std::chrono::seconds(local.tm_gmtoff);
}

void SetZone(const std::string& name) {
    // With an empty name, `TZ` is removed only if an earlier call has set it. Otherwise the one
    // from the environment stays in force.
    if (!name.empty())
        setenv("TZ", name.c_str(), 1);
    else if (hasZone)
        unsetenv("TZ");
    hasZone = !name.empty();
    tzset();
}

std::mt19937_64& Random() {
    static std::mt19937_64 source(std::random_device{}());
    return source;
}
void SeedRandom(std::uint64_t seed) { Random().seed(seed); }

int RandomInteger(int from, int to) {
    if (to <= from) return from;
    // The distribution includes both of its bounds, hence `to - 1`: from 0 to 6 gives 0 through 5.
    return std::uniform_int_distribution(from, to - 1)(Random());
}
float RandomNumber(float from, float to) {
    // The shift leaves 24 bits, which a float holds exactly. The largest value, 16777215, is
    // divided by itself and gives 1, so `to` can come up.
    const auto part = float(Random()() >> 40) / float((1 << 24) - 1);
    return from + (to - from) * part;
}

}  // namespace Engine
