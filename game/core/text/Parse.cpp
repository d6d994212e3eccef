/*
 * Reads numbers, booleans, moments and colours from text, and answers text it cannot read with an
 * empty result or the caller's fallback. Numbers go through from_chars after blanks, a plus and
 * commas are removed. A MomentReader serves for one text: Read calls TakeNext until nothing is
 * left, and each Take method removes what it has read from the front of _rest and stores it in a
 * field. The fields are checked and joined only at the end, which is why the parts may come in any
 * order.
 */
#include "game/core/text/Parse.h"

#include <charconv>
#include <cmath>

#include "engine/object/Log.h"
#include "game/core/text/TimeText.h"

namespace Slots {
namespace {

constexpr std::string_view kBlanks = " \t\r\n";

std::string_view Trimmed(std::string_view text) {
    // For text of blanks alone, both searches find nothing, and the limits turn that into an empty
    // view.
    text.remove_prefix(std::min(text.find_first_not_of(kBlanks), text.size()));
    return text.substr(0, text.find_last_not_of(kBlanks) + 1);
}

bool IsDigit(char c) { return c >= '0' && c <= '9'; }
// Setting the bit 0x20 maps A to Z onto a to z and moves no other ASCII character into that range.
bool IsLetter(char c) { return (c | 0x20) >= 'a' && (c | 0x20) <= 'z'; }

// The test for a letter is needed, because the same bit would turn "[" into "{".
char Lower(char c) { return IsLetter(c) ? char(c | 0x20) : c; }

bool IsSame(std::string_view a, std::string_view b) {  // ignores case
    return std::ranges::equal(a, b, {}, Lower, Lower);
}

// Removes the commas between thousands. Empty for "12,99", which is not a number, and must not be read as
// 1299.
std::optional<std::string> Ungrouped(std::string_view text) {
    std::string plain;
    for (std::size_t i = 0; i < text.size(); ++i) {
        if (text[i] != ',') {
            plain += text[i];
            continue;
        }
        const std::string_view group = text.substr(i + 1, 3);
        // A fourth digit after a comma makes the group too long, so "1,2345" is refused. A comma
        // at the start or behind the decimal point is refused too. The first group may have any
        // length.
        const bool isLonger = i + 4 < text.size() && IsDigit(text[i + 4]);
        if (plain.empty() || plain.find('.') != plain.npos || group.size() < 3 || isLonger ||
            !std::ranges::all_of(group, IsDigit))
            return std::nullopt;
    }
    return plain;
}

}  // namespace

template <class Number>
std::optional<Number> ParseNumber(std::string_view text) {
    text = Trimmed(text);
    // `from_chars` accepts no plus. In "+-5" the plus is left in place, so that the text fails
    // instead of being read as -5.
    if (text.starts_with('+') && text.find('-') != 1) text.remove_prefix(1);
    // Declared outside the block because text becomes a view of it and is still read below.
    [[maybe_unused]] std::optional<std::string> plain;
    if constexpr (std::is_floating_point_v<Number>) {
        plain = Ungrouped(text);
        if (!plain) return std::nullopt;
        text = *plain;
    }
    Number number{};
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    // A number must fill the whole text, so "12px" fails, as do empty text and a value too large
    // for the type.
    if (error != std::errc() || end != text.data() + text.size()) return std::nullopt;
    if constexpr (std::is_floating_point_v<Number>)
        if (!std::isfinite(number)) return std::nullopt;  // `from_chars` also accepts "nan" and "inf"
    return number;
}
// The template is defined only in this file, so another number type needs its own line here or it
// will not link.
template std::optional<int> ParseNumber(std::string_view);
template std::optional<unsigned> ParseNumber(std::string_view);
template std::optional<std::int64_t> ParseNumber(std::string_view);
template std::optional<std::uint64_t> ParseNumber(std::string_view);
template std::optional<float> ParseNumber(std::string_view);
template std::optional<double> ParseNumber(std::string_view);

std::optional<bool> ParseBoolean(std::string_view text) {
    text = Trimmed(text);
    if (text == "1" || IsSame(text, "true")) return true;
    if (text == "0" || IsSame(text, "false")) return false;
    return std::nullopt;
}

// Any single character of separators cuts the text. "a,,b" gives "a", "" and "b", and empty text
// gives one empty piece. The pieces are views, so the text must outlive them.
std::vector<std::string_view> Split(std::string_view text, std::string_view separators) {
    std::vector<std::string_view> pieces;
    for (std::size_t cut; (cut = text.find_first_of(separators)) != text.npos; text.remove_prefix(cut + 1))
        pieces.push_back(text.substr(0, cut));
    pieces.push_back(text);
    return pieces;
}

// ---- Moments ----

namespace {

using Engine::Instant;
using Engine::TimeSpan;
using namespace std::chrono_literals;

// Finds "Jul" and "July"; -1 if there is none.
template <std::size_t Size>
int IndexOf(std::string_view word, const std::string_view (&names)[Size]) {
    // Accepts any beginning of a name from three letters on, so "Sept" finds "September". A word
    // longer than the name cannot match.
    for (std::size_t i = 0; i < Size; ++i)
        if (word.size() >= 3 && IsSame(word, names[i].substr(0, word.size()))) return int(i);
    return -1;
}

// Goes through the text once, and recognizes a date, a time of day and a zone in any order.
class MomentReader {
public:
    explicit MomentReader(std::string_view text) : _rest(text) {}

    std::optional<Instant> Read() {
        // TakeNext removes at least one character, so the loop ends. After a failure the fields
        // may be half filled, but they are not used any more.
        while (!_rest.empty())
            if (!TakeNext()) return std::nullopt;
        const std::chrono::year_month_day date{std::chrono::year(int(_year)), std::chrono::month(_month),
                                               std::chrono::day(_day)};
        // A month or day that was not given is still 0 and fails ok(), as does February 30. The
        // year needs its own test, because year 0 is valid for chrono.
        if (!date.ok() || _year < 1 || _year > 9999) return std::nullopt;
        // The zone says how far local time is ahead, so it is subtracted: 14:05 at +02:00 is 12:05
        // in universal time.
        return std::chrono::sys_days(date) + _time.value_or(TimeSpan()) - _zone;
    }

private:
    bool TakeNext() {
        const char sign = _rest[0];
        if (IsDigit(sign)) return TakeNumber();
        if (IsLetter(sign)) return TakeWord();
        _rest.remove_prefix(1);
        // A sign starts a zone only after a time of day. The dashes of a date are taken by
        // TakeDate, so a dash found here before any time fails.
        if (_time && (sign == '+' || sign == '-')) return TakeZone(sign);
        return sign == ',' || kBlanks.find(sign) != kBlanks.npos;
    }

    // The character behind the digits decides: a colon makes them hours, a dash or slash the start
    // of a date. Alone, four digits are a year and one or two are a day, as in "30 Jul 2026". A
    // second year or day fails, because the field is no longer 0.
    bool TakeNumber() {
        unsigned first = 0;
        const std::size_t digits = TakeDigits(first);
        if (Take(':')) return TakeTime(first);
        for (const char separator : {'-', '/'})
            if (Take(separator)) return TakeDate(first, digits, separator);
        if (digits == 4) return std::exchange(_year, first) == 0;
        return digits <= 2 && std::exchange(_day, first) == 0;
    }

    // Reads 2026-07-30 or 07/30/2026. `first` is the number before the separator.
    bool TakeDate(unsigned first, std::size_t digits, char separator) {
        unsigned second = 0, third = 0;
        // A date is refused if a year is already known, and both separators must be the same.
        if (_year != 0 || !TakeDigits(second) || !Take(separator)) return false;
        const std::size_t lastDigits = TakeDigits(third);
        if (digits == 4)
            _year = first, _month = second, _day = third;
        else
            _month = first, _day = second, _year = third;
        // If the year comes last it must have four digits, so "07/30/26" is refused. The ranges of
        // month and day are left to Read.
        return digits == 4 ? lastDigits > 0 : lastDigits == 4;
    }

    bool TakeTime(unsigned hours) {
        unsigned minutes = 0, seconds = 0;
        if (_time || !TakeDigits(minutes)) return false;
        if (Take(':') && !TakeDigits(seconds)) return false;
        if (hours > 23 || minutes > 59 || seconds > 59) return false;
        _time = std::chrono::hours(hours) + std::chrono::minutes(minutes) + std::chrono::seconds(seconds);
        if (!Take('.')) return true;
        TimeSpan part = 1s;
        // Each digit is worth a tenth of the one before: ".25" adds 2 times 100 ms and 5 times 10
        // ms.
        for (; !_rest.empty() && IsDigit(_rest[0]); _rest.remove_prefix(1))
            *_time += (part /= 10) * (_rest[0] - '0');
        return true;
    }

    bool TakeZone(char sign) {
        unsigned hours = 0, minutes = 0;
        const std::size_t digits = TakeDigits(hours);
        // All four digits were read as one number: "+0530" gives 530, so the minutes are 30 and
        // the hours 5. The minutes must be taken first, before hours is overwritten.
        if (digits == 4)  // a zone such as "+0200"
            minutes = hours % 100, hours /= 100;
        else if (digits != 2 || (Take(':') && TakeDigits(minutes) != 2))
            return false;
        _zone = std::chrono::hours(hours) + std::chrono::minutes(minutes);
        if (sign == '-') _zone = -_zone;
        return hours < 24 && minutes < 60;
    }

    bool TakeWord() {
        const std::string_view word =
            _rest.substr(0, std::ranges::find_if_not(_rest, IsLetter) - _rest.begin());
        _rest.remove_prefix(word.size());
        // These words change nothing: the zone stays 0, which is already universal time, and "T"
        // only parts the date from the time.
        for (const std::string_view filler : {"T", "Z", "UTC", "GMT"})
            if (IsSame(word, filler)) return true;
        const bool isMorning = IsSame(word, "AM"), isEvening = IsSame(word, "PM");
        if (isMorning || isEvening) {
            // AM and PM correct a time already read, so they must come after it. 12:05 AM becomes
            // 0:05, 2:05 PM becomes 14:05, and 12:05 PM stays.
            if (!_time) return false;
            if (isMorning && *_time >= 12h) *_time -= 12h;
            if (isEvening && *_time < 12h) *_time += 12h;
            return true;
        }
        // Months are stored from 1, so that 0 can mean that none was read; a second month fails.
        if (const int month = IndexOf(word, kMonths); month >= 0)
            return std::exchange(_month, unsigned(month) + 1) == 0;
        // A weekday is accepted but not compared with the date.
        return IndexOf(word, kWeekdays) >= 0;
    }

    // Removes the character only if it matches, so callers can try one separator after another.
    bool Take(char sign) {
        if (!_rest.starts_with(sign)) return false;
        _rest.remove_prefix(1);
        return true;
    }

    std::size_t TakeDigits(unsigned& number) {  // returns how many digits were read, at most four
        std::size_t count = 0;
        // Goes on to a fifth digit, so that a longer number gets the count 5 and fails where
        // callers ask for two or four. The limit also keeps number from overflowing. Callers must
        // pass 0, since digits are added to what is there.
        for (; count < 5 && !_rest.empty() && IsDigit(_rest[0]); ++count, _rest.remove_prefix(1))
            number = number * 10 + unsigned(_rest[0] - '0');
        return count;
    }

    std::string_view _rest;
    // 0 means not read yet, by which a repeated part is noticed.
    unsigned _year = 0, _month = 0, _day = 0;
    // Optional, because midnight is a time of 0 and must differ from no time at all.
    std::optional<TimeSpan> _time;
    TimeSpan _zone{};
};

}  // namespace

std::optional<Instant> GameUtils::ParseDateTime(std::string_view text) { return MomentReader(text).Read(); }

Instant GameUtils::ParseDateTime(std::string_view text, Instant otherwise) {
    return ParseDateTime(text).value_or(otherwise);
}

std::optional<std::vector<Instant>> GameUtils::ParseDateTimeList(const std::vector<std::string>& texts) {
    std::vector<Instant> moments;
    for (const std::string& text : texts) {
        const auto moment = ParseDateTime(text);
        if (!moment) return std::nullopt;
        moments.push_back(*moment);
    }
    return moments;
}

// ---- Colours and names ----

namespace {

constexpr std::pair<std::string_view, Engine::Color> kColors[] = {
    {"red", {255, 0, 0}},       {"cyan", {0, 255, 255}},        {"blue", {0, 0, 255}},
    {"darkblue", {0, 0, 160}},  {"lightblue", {173, 216, 230}}, {"purple", {128, 0, 128}},
    {"yellow", {255, 255, 0}},  {"lime", {0, 255, 0}},          {"fuchsia", {255, 0, 255}},
    {"white", {255, 255, 255}}, {"silver", {192, 192, 192}},    {"grey", {128, 128, 128}},
    {"gray", {128, 128, 128}},  {"black", {0, 0, 0}},           {"orange", {255, 165, 0}},
    {"brown", {165, 42, 42}},   {"maroon", {128, 0, 0}},        {"green", {0, 128, 0}},
    {"olive", {128, 128, 0}},   {"navy", {0, 0, 128}},          {"teal", {0, 128, 128}},
    {"aqua", {0, 255, 255}},    {"magenta", {255, 0, 255}}};

// Tries the names first, then hands the text to Color::Parse.
std::optional<Engine::Color> ReadColor(std::string_view text) {
    for (const auto& [name, color] : kColors)
        if (IsSame(text, name)) return color;
    std::string complete(text);
    if (text.size() == 4 || text.size() == 5) {  // short form, as in "#F00"
        // Keeps the first character and doubles the others: "#F00" becomes "#FF0000", and "#F008"
        // becomes "#FF000088".
        complete = text[0];
        for (const char digit : text.substr(1)) complete.append(2, digit);
    }
    try {
        return Engine::Color::Parse(complete);
    } catch (const std::runtime_error&) {
        // Only runtime_error and types derived from it mean an unreadable colour here; other
        // exceptions pass through.
        return std::nullopt;
    }
}

}  // namespace

bool GameUtils::ParseColor(std::string_view text, Engine::Color& color, Engine::Color otherwise) {
    const auto read = ReadColor(text);
    // Since otherwise is a copy, a caller may pass the same variable for both to keep its old
    // colour on failure.
    color = read.value_or(otherwise);
    return read.has_value();
}

// ParseEnum is a template in the header and logs through this function, so Parse.h does not have
// to include the log.
void LogInvalidType(std::string_view text) { Engine::LogError("Invalid type: " + std::string(text)); }

}  // namespace Slots
