/*
 * Writes moments and time spans by format strings such as "dd MM yyyy". `ShowMoment` first
 * exchanges a short name like "d" for its full picture, while `ShowSpan` builds a default picture
 * if it gets none. Both then split their value into units and hand `Fill` a function that answers
 * for one letter and its count. `Fill` alone knows about quotes and backslashes, so the two
 * functions deal only with letters.
 */
#include "game/core/text/TimeText.h"

#include <fmt/format.h>

#include <optional>
#include <stdexcept>

namespace Slots {
namespace {

using Engine::TimeSpan;

// Replaces each run of equal letters in a format ("MM" in "dd MM") by the text that `show` returns for it.
// Letters that `show` doesn't know are copied, and so are other characters, text in quotes, and what follows
// a backslash.
template <class Show>
std::string Fill(std::string_view picture, Show show) {
    std::string text;
    for (std::size_t i = 0; i < picture.size();) {
        const char sign = picture[i];
        if (sign == '\'' || sign == '"') {
            // Without a closing quote, the rest of the picture counts as quoted, and the loop
            // ends.
            const std::size_t end = std::min(picture.find(sign, i + 1), picture.size());
            text += picture.substr(i + 1, end - i - 1);
            i = end + 1;
            continue;
        }
        // A backslash at the very end has nothing to protect, so it is handled below like any
        // other character.
        if (sign == '\\' && i + 1 < picture.size()) {
            text += picture[i + 1];
            i += 2;
            continue;
        }
        const std::size_t end = std::min(picture.find_first_not_of(sign, i), picture.size());
        const std::string_view run = picture.substr(i, end - i);
        // `show` returns nothing for an unknown sign, so ":" or "-" stays in the text as it is.
        text += show(sign, run.size()).value_or(std::string(run));
        i = end;
    }
    return text;
}

// `digits` is a minimum: 7 with two digits gives "07", but 2024 with one digit remains "2024".
std::string Padded(std::int64_t number, std::size_t digits) { return fmt::format("{:0{}}", number, digits); }

// The number of letters is the number of decimals: "f" for tenths of a second, "fff" for thousandths.
std::string Fraction(TimeSpan subseconds, std::size_t digits) {
    // The padding to seven digits must come before the cut. 0.05 s is 500000 ticks, thus
    // "0500000", and "ff" shows "05" instead of "50". More than seven letters still give seven
    // digits.
    return Padded(subseconds.count(), 7).substr(0, digits);
}

// "MMM" gives "Jan" and "MMMM" gives "January".
std::string Name(std::string_view name, std::size_t letters) {
    return std::string(letters > 3 ? name : name.substr(0, 3));
}

std::string_view PictureOf(std::string_view format) {
    static constexpr std::pair<std::string_view, std::string_view> kPictures[] = {
        {"", "MM/dd/yyyy HH:mm:ss"}, {"G", "MM/dd/yyyy HH:mm:ss"},
        {"d", "MM/dd/yyyy"},         {"t", "HH:mm"},
        {"T", "HH:mm:ss"},           {"o", "yyyy-MM-ddTHH:mm:ss.fffffffK"}};
    for (const auto& [name, picture] : kPictures)
        if (format == name) return picture;
    // A single letter always counts as a name, so "M" throws here, whereas "MM" is a picture.
    if (format.size() == 1)
        throw std::invalid_argument("'" + std::string(format) + "' is no format for moments");
    return format;
}

}  // namespace

std::string ShowMoment(LocalTime moment, std::string_view zone, std::string_view format) {
    // `floor` rounds towards the past, so that a moment before 1970 also gets its own day and a
    // time of day that is not negative.
    const auto day = std::chrono::floor<std::chrono::days>(moment);
    const std::chrono::year_month_day date(day);
    const std::chrono::hh_mm_ss<TimeSpan> time(moment - day);
    const std::int64_t hour = time.hours().count();

    return Fill(PictureOf(format), [&](char letter, std::size_t count) -> std::optional<std::string> {
        switch (letter) {
            case 'y': return Padded(count == 2 ? int(date.year()) % 100 : int(date.year()), count);
            case 'M':
                if (count > 2) return Name(kMonths[unsigned(date.month()) - 1], count);
                return Padded(unsigned(date.month()), count);
            case 'd':
                // `c_encoding` counts from 0 for Sunday, which is the order of `kWeekdays`.
                if (count > 2) return Name(kWeekdays[std::chrono::weekday(day).c_encoding()], count);
                return Padded(unsigned(date.day()), count);
            case 'H': return Padded(hour, count);
            // Midnight and noon both show 12, and 13 shows 1.
            case 'h': return Padded(hour % 12 == 0 ? 12 : hour % 12, count);
            case 'm': return Padded(time.minutes().count(), count);
            case 's': return Padded(time.seconds().count(), count);
            case 'f': return Fraction(time.subseconds(), count);
            // "t" shows "A" or "P", "tt" the whole word.
            case 't': return std::string(hour < 12 ? "AM" : "PM").substr(0, count);
            case 'K': return std::string(zone);
            default: return std::nullopt;
        }
    });
}

std::string ShowSpan(TimeSpan span, std::string_view format) {
    // The units carry no sign. Only the default picture below adds a minus, so minus 26.5 hours
    // becomes "-1.02:30:00".
    const std::chrono::hh_mm_ss<TimeSpan> whole(span);
    // `hours()` is not limited to a day, so 26 hours are split here into 1 day and 2 hours.
    const std::int64_t days = whole.hours().count() / 24, hours = whole.hours().count() % 24;
    std::string picture(format);
    if (format.empty()) {
        picture = days > 0 ? "d.hh:mm:ss" : "hh:mm:ss";
        if (whole.subseconds().count() != 0) picture += ".fffffff";
        if (whole.is_negative()) picture.insert(0, "-");
    }
    return Fill(picture, [&](char letter, std::size_t count) -> std::optional<std::string> {
        switch (letter) {
            case 'd': return Padded(days, count);
            case 'h': return Padded(hours, count);
            case 'm': return Padded(whole.minutes().count(), count);
            case 's': return Padded(whole.seconds().count(), count);
            case 'f': return Fraction(whole.subseconds(), count);
            default: return std::nullopt;
        }
    });
}

}  // namespace Slots
