/*
 * Turns seconds into spans and instants, moves instants to the next minute, and derives a
 * repeating counter and an animation's progress from elapsed time. Results out of range are cut
 * off by ToWhole and ToUnsigned.
 */
#include "game/core/numbers/Times.h"

#include <algorithm>

#include "game/core/numbers/Numbers.h"

namespace Slots::GameUtils {

using Engine::Instant;
using Engine::TimeSpan;
using namespace std::chrono_literals;

double TotalSeconds(TimeSpan span) { return std::chrono::duration<double>(span).count(); }

TimeSpan FromSeconds(double seconds) { return TimeSpan(ToWhole(seconds * double(TimeSpan(1s).count()))); }

Instant UnixTimeStampToDateTime(double unixTimeStamp) { return Instant(FromSeconds(unixTimeStamp)); }

Instant RemoveSeconds(Instant moment) {
    const TimeSpan intoMinute = moment - std::chrono::floor<std::chrono::minutes>(moment);
    // For 12:34:56.7 this adds 60 seconds and takes away 56, which gives 12:35:00.7.
    return moment + 1min - std::chrono::floor<std::chrono::seconds>(intoMinute);
}

std::uint64_t ComputeProgressiveValue(Instant startTime, Instant nowTime, double coinsPerSecond,
                                      std::uint64_t min, std::uint64_t max) {
    // A start that lies in the future gives a negative product for a positive rate, which becomes
    // 0, so the counter shows `min`.
    const std::uint64_t grown = ToUnsigned(TotalSeconds(nowTime - startTime) * coinsPerSecond);
    const std::uint64_t range = max - min;
    // From 100 to 110 with 25 grown, the value is 105. `max` itself is not reached unless it
    // equals `min`, where the 1 avoids a division by zero.
    return min + grown % (range == 0 ? 1 : range);
}

float DelayedPercentComplete(float totalDuration, float subDuration, float timeElapsed, float delay) {
    if (totalDuration < subDuration || subDuration <= 0 || timeElapsed < delay) return 0;
    return std::clamp((timeElapsed - delay) / subDuration, 0.f, 1.f);
}
float DelayedPercentComplete(float totalDuration, float subDuration, float timeElapsed) {
    // With a total of 5 and a part of 2 the delay is 3, so the progress at 4 is 0.5.
    return DelayedPercentComplete(totalDuration, subDuration, timeElapsed, totalDuration - subDuration);
}

}  // namespace Slots::GameUtils
