#pragma once

#include "engine/object/Clock.h"

// What time does to numbers.
namespace Slots::GameUtils {

inline constexpr double DAY = 86400, HOUR = 3600, MINUTE = 60;  // in seconds

double TotalSeconds(Engine::TimeSpan span);
Engine::TimeSpan FromSeconds(double seconds);  // the longest span if there is no room for them

Engine::Instant UnixTimeStampToDateTime(double unixTimeStamp);

// The start of the next whole minute, even for a moment that is one; fractions of a second stay.
Engine::Instant RemoveSeconds(Engine::Instant moment);

// A jackpot's ticker: it climbs from `min` towards `max` and begins again at `min`.
std::uint64_t ComputeProgressiveValue(Engine::Instant startTime, Engine::Instant nowTime,
                                      double coinsPerSecond, std::uint64_t min, std::uint64_t max);
inline constexpr auto& ComputeProgressivePerSpinValue = ComputeProgressiveValue;

// How far an animation of `subDuration` is, from 0 to 1, that begins `delay` seconds into a longer one;
// without a delay it fills the end of it.
float DelayedPercentComplete(float totalDuration, float subDuration, float timeElapsed, float delay);
float DelayedPercentComplete(float totalDuration, float subDuration, float timeElapsed);

}  // namespace Slots::GameUtils
