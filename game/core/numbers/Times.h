#pragma once

#include "engine/object/Clock.h"

// Calculations with times.
namespace Slots::GameUtils {

inline constexpr double DAY = 86400, HOUR = 3600, MINUTE = 60;  // in seconds

double TotalSeconds(Engine::TimeSpan span);
Engine::TimeSpan FromSeconds(double seconds);  // the longest possible span if `seconds` is out of range

Engine::Instant UnixTimeStampToDateTime(double unixTimeStamp);

// The start of the next minute, even if the moment is the start of one. Fractions of a second stay.
Engine::Instant RemoveSeconds(Engine::Instant moment);

// The value of a jackpot's counter, which climbs from `min` to `max` and then starts again at `min`.
std::uint64_t ComputeProgressiveValue(Engine::Instant startTime, Engine::Instant nowTime,
                                      double coinsPerSecond, std::uint64_t min, std::uint64_t max);
inline constexpr auto& ComputeProgressivePerSpinValue = ComputeProgressiveValue;

// The progress, from 0 to 1, of an animation of `subDuration` that starts `delay` seconds into a longer one.
// Without a delay it plays at the end of the longer one.
float DelayedPercentComplete(float totalDuration, float subDuration, float timeElapsed, float delay);
float DelayedPercentComplete(float totalDuration, float subDuration, float timeElapsed);

}  // namespace Slots::GameUtils
