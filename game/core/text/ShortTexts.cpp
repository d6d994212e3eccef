/*
 * Turns amounts, remaining times and reel stops into short texts for the screen. The countdown
 * functions share `Parts`, which cuts a time into whole units once, so that each function only
 * chooses a layout. The two optional ones return nothing as soon as no time is left, while the one
 * with words shows zeros.
 */
#include "game/core/text/ShortTexts.h"

#include "game/core/text/Format.h"

namespace Slots::GameUtils {
namespace {

struct Parts {
    explicit Parts(Engine::TimeSpan time) {
        // `hh_mm_ss` keeps the sign apart from the units, so without this limit a time of -5 s
        // would read as 5 s.
        const std::chrono::hh_mm_ss<Engine::TimeSpan> whole(std::max(time, Engine::TimeSpan()));
        allHours = whole.hours().count();
        days = allHours / 24;
        hours = allHours % 24;
        minutes = whole.minutes().count();
        seconds = whole.seconds().count();
    }
    std::int64_t allHours, days, hours, minutes, seconds;
};

}  // namespace

std::string AbbreviateValue(std::uint64_t value, std::uint64_t minValue) {
    constexpr std::string_view kSuffixes = "KMGTPE";
    // The second test keeps a small `minValue` from turning 999 into "0K".
    if (value < minValue || value < 1000) return ToText(value, "n0");
    std::size_t suffix = 0;
    // 1,234,567 becomes 1234 with "K", then 1 with "M". The largest 64-bit value ends at 18 with
    // "E", the last letter.
    for (value /= 1000; value >= 1000; value /= 1000) ++suffix;
    return Format("{0}{1}", value, kSuffixes.substr(suffix, 1));
}

std::optional<std::string> TimeRemainingText(Engine::TimeSpan time) {
    if (time <= Engine::TimeSpan()) return std::nullopt;
    const Parts left(time);
    // The hours include the days, so 30 hours stay "30:…" and the limit is reached after four days
    // and four hours.
    if (left.allHours >= 100) return "99:59:59";
    return Format("{0:00}:{1:00}:{2:00}", left.allHours, left.minutes, left.seconds);
}

std::optional<std::string> TimeRemainingTextWithDays(Engine::TimeSpan time) {
    if (time <= Engine::TimeSpan()) return std::nullopt;
    const Parts left(time);
    return Format(left.days < 1 ? "{1}H:{2}M:{3}S" : "{0}D:{1}H:{2}M:{3}S", left.days, left.hours,
                  left.minutes, left.seconds);
}

std::string TimeRemainingTextWithDDHHMMSS(Engine::TimeSpan time) {
    const Parts left(time);
    const auto one = [](std::int64_t count, const char* word, const char* words) {
        return count == 1 ? word : words;
    };
    return Format("{0} {1} : {2} {3} : {4} {5} : {6} s", left.days, one(left.days, "day", "days"), left.hours,
                  one(left.hours, "hour", "hours"), left.minutes, one(left.minutes, "min", "mins"),
                  left.seconds);
}

std::string ReelStopsToString(const std::vector<std::optional<int>>& stops) {
    std::string text;
    for (const auto& stop : stops) text += (text.empty() ? "" : ", ") + (stop ? std::to_string(*stop) : "");
    return text;
}

}  // namespace Slots::GameUtils
