/*
 * Checks how values become text through ToText and Format, and how Parse turns text back into
 * numbers, moments, colours and enum values. Most tests walk a table of inputs and print the input
 * or format on failure. Formatting throws for an unknown format, while parsing answers unreadable
 * text with an empty optional or the caller's fallback. One test joins both directions and expects
 * the same value back.
 */
#include <gtest/gtest.h>

#include <limits>

#include "engine/object/Log.h"
#include "game/core/text/Format.h"
#include "game/core/text/Parse.h"

namespace Slots {
namespace {

using namespace std::chrono_literals;
using Engine::Instant;

// Counts from midnight UTC, so a time of 24 hours or more would move on to a later day.
Instant At(int year, unsigned month, unsigned day, Engine::TimeSpan time = {}) {
    return std::chrono::sys_days(std::chrono::year(year) / int(month) / int(day)) + time;
}

TEST(Format, ShowsNumbers) {
    // Both limits have more digits than a double can hold, so they only come out right if integers
    // are not converted to double.
    constexpr auto kLeast = std::numeric_limits<std::int64_t>::min();
    constexpr auto kMost = std::numeric_limits<std::uint64_t>::max();
    // Rounding goes by the shortest decimal form, halves away from zero: 2.675 gives 2.68 and
    // 0.125 as "p0" gives 13%. "G" counts significant digits, and 12345 with "g3" needs an
    // exponent because it has five digits before the point. Semicolons split a pattern into
    // positive, negative and zero parts; the negative part brings its own sign or brackets, so -5
    // with "0;(0)" is "(5)".
    const struct {
        TextValue value;
        const char* format;
        const char* text;
    } cases[] = {
        {0, "", "0"},
        {-12, "", "-12"},
        {kLeast, "n0", "-9,223,372,036,854,775,808"},
        {kMost, "n0", "18,446,744,073,709,551,615"},
        {kMost, "", "18446744073709551615"},
        {999, "n0", "999"},
        {1000, "N", "1,000.00"},
        {16. / 9, "N2", "1.78"},
        {4. / 3, "N2", "1.33"},
        {2.675, "f2", "2.68"},  // stored as slightly less
        {1.005f, "f2", "1.01"},
        {-0.004, "f2", "0.00"},  // never "-0.00"
        {9.995, "f2", "10.00"},
        {7, "D3", "007"},
        {-7, "d2", "-07"},
        {1.234567, "G4", "1.235"},
        {999.99, "G4", "1000"},
        {12345, "g3", "1.23E+04"},
        {0.125, "p0", "13%"},
        {0.125, "P1", "12.5%"},
        {0.1f, "", "0.1"},
        {0.1, "", "0.1"},
        {1e21, "", "1E+21"},
        {1.5e-7, "", "1.5E-07"},
        {123456789012., "", "123456789012"},
        {std::numeric_limits<double>::infinity(), "n0", "Infinity"},
        {std::nan(""), "0.0", "NaN"},
        {5, "00", "05"},
        {123, "00", "123"},
        {2.5, "0.##", "2.5"},
        {3., "0.##", "3"},
        {3., "#.#", "3"},
        {0.5, "#.#", ".5"},
        {0, "#.#", ""},
        {1234.5, "#,##0.00x", "1,234.50x"},
        {0.256, "0.#%", "25.6%"},
        {5, "+0;-0;none", "+5"},
        {-5, "+0;-0;none", "-5"},
        {0, "+0;-0;none", "none"},
        {-5, "0;(0)", "(5)"},
        {1e-3, "0.00", "0.00"},
        {true, "", "True"},
    };
    for (const auto& [value, format, text] : cases) EXPECT_EQ(ToText(value, format), text) << format;
    // A lone unknown letter is an error, although the "x" inside a longer pattern above is copied
    // as it stands.
    EXPECT_THROW(ToText(1, "q"), std::invalid_argument);
}

TEST(Format, ShowsTimes) {
    // The single-digit day and month show where a zero is put in front and where not.
    const Instant moment = At(2026, 7, 5, 14h + 5min + 9s + 250ms);
    // A lone "d" is the short date, while "d" within a pattern is the day without a zero. A span
    // of 26 hours shows as one day and two hours by default, but "hh" gives only the two hours
    // left over. Quoted text and a trailing space are kept.
    const struct {
        TextValue value;
        const char* format;
        const char* text;
    } cases[] = {
        {moment, "", "07/05/2026 14:05:09"},
        {moment, "d", "07/05/2026"},
        {moment, "o", "2026-07-05T14:05:09.2500000Z"},
        {moment, "yyyy-MM-dd", "2026-07-05"},
        {moment, "ddd MMM dd yyyy HH:mm:ss ", "Sun Jul 05 2026 14:05:09 "},
        {moment, "dddd, d MMMM yy 'at' h:mm tt", "Sunday, 5 July 26 at 2:05 PM"},
        {At(2026, 1, 1), "h tt", "12 AM"},
        {At(1, 1, 1), "", "01/01/0001 00:00:00"},
        {26h + 3min + 4s, "", "1.02:03:04"},
        {-90s, "", "-00:01:30"},
        {1500ms, "", "00:00:01.5000000"},
        {26h + 3min + 4s, "hh:mm:ss", "02:03:04"},
    };
    for (const auto& [value, format, text] : cases) EXPECT_EQ(ToText(value, format), text) << format;
}

TEST(Format, FillsInValues) {
    EXPECT_EQ(Format("{0:n0} of {1:n0}", 1500, 20000u), "1,500 of 20,000");
    EXPECT_EQ(Format("{1}{0}{1}", "a", std::string("b")), "bab");
    // "{{" gives "{", "{0}" gives 1 and "}}" gives "}"; the single braces after that match nothing
    // and stay.
    EXPECT_EQ(Format("{{{0}}} } {", 1), "{1} } {");
    EXPECT_EQ(Format("{0} {2} {x} {", 1), "1 {2} {x} {");  // a placeholder without a value stays visible
    // Two zeros set the least width, so 123 is not cut.
    EXPECT_EQ(Format("{0:00}:{1:00}", 7, 123), "07:123");
}

TEST(Parse, ReadsNumbers) {
    EXPECT_EQ(ParseNumber<int>(" -12 "), -12);
    EXPECT_EQ(ParseNumber<int>("+12"), 12);
    // The whole text must be a number in range: 2147483648 is one above the largest int, and "12a"
    // is not read as 12. Commas are refused here but allowed for double.
    for (const char* text : {"", " ", "12.5", "1 2", "0x10", "2147483648", "+-1", "1,000", "12a"})
        EXPECT_EQ(ParseNumber<int>(text), std::nullopt) << text;
    EXPECT_EQ(ParseNumber<std::uint64_t>("18446744073709551615"), std::numeric_limits<std::uint64_t>::max());
    // A negative number is refused, not wrapped round to a large one.
    EXPECT_EQ(ParseNumber<std::uint64_t>("-1"), std::nullopt);

    EXPECT_EQ(ParseNumber<double>("1,234,567.5"), 1234567.5);
    EXPECT_EQ(ParseNumber<double>("-1.5e3"), -1500);
    // Commas must part groups of three, which "12,99" and "1,2345" don't. "1e999" is too large for
    // a double and gives nothing rather than infinity.
    for (const char* text : {"12,99", "1,2345", "1.234,567", ",123", "nan", "inf", "1e999", "$4"})
        EXPECT_EQ(ParseNumber<double>(text), std::nullopt) << text;

    EXPECT_EQ(ParseBoolean("TRUE"), true);
    EXPECT_EQ(ParseBoolean(" false "), false);
    EXPECT_EQ(ParseBoolean("1"), true);
    EXPECT_EQ(ParseBoolean("yes"), std::nullopt);
}

TEST(Parse, ReadsMomentsInAllTheirForms) {
    const Instant moment = At(2026, 7, 5, 14h + 5min);
    // All forms mean 14:05 UTC. Without an offset the time counts as UTC; 16:05 at +02:00 and
    // 09:35 at -0430 both come to 14:05. With slashes the month comes first.
    for (const char* text :
         {"2026-07-05T14:05:00Z", "2026-07-05T14:05:00", "2026-07-05 14:05", "2026-07-05T16:05:00+02:00",
          "2026-07-05T09:35:00.000-0430", "07/05/2026 14:05:00", "7/5/2026 2:05:00 PM", "7/5/2026 2:05 pm",
          "Sun, 05 Jul 2026 14:05:00 GMT", "Sun Jul 05 2026 14:05:00 ", "5 July 2026 14:05",
          "July 5, 2026 14:05", " 2026-07-05T14:05:00.0000000Z "})
        EXPECT_EQ(GameUtils::ParseDateTime(text), moment) << text;

    EXPECT_EQ(GameUtils::ParseDateTime("2026-07-05"), At(2026, 7, 5));
    // Only seven decimals fit, so the eighth digit is cut off and not rounded up.
    EXPECT_EQ(GameUtils::ParseDateTime("2026-07-05T00:00:00.12345678Z"),
              At(2026, 7, 5, Engine::TimeSpan(1234567)));
    // 12 AM is the hour 0, so this is half past midnight.
    EXPECT_EQ(GameUtils::ParseDateTime("1/1/2026 12:30 AM"), At(2026, 1, 1, 30min));

    // "30/07/2026" fails because 30 would be the month, and "2026-02-30" because there is no such
    // day. Text left over after a valid date is refused too.
    for (const char* text :
         {"", " ", "not a date", "2026-13-01", "2026-02-30", "30/07/2026", "07/05/26", "2026", "14:05",
          "5 July", "2026-07-05T25:00", "2026-07-05T14:60", "2026-07-05T14:05+99:00", "2026-07-05 x",
          "2026-07-05 2026-07-05", "2026-07-", "12026-07-05", "99999999999999999999", "0000-01-01"})
        EXPECT_EQ(GameUtils::ParseDateTime(text), std::nullopt) << text;
    EXPECT_EQ(GameUtils::ParseDateTime("", moment), moment);

    EXPECT_EQ(GameUtils::ParseDateTimeList({})->size(), 0u);
    // One bad entry voids the whole list, unlike GetDateTimeList of the preferences, which skips
    // it.
    EXPECT_EQ(GameUtils::ParseDateTimeList({"2026-07-05", "x"}), std::nullopt);
}

TEST(Parse, ReadsBackWhatIsShown) {
    const Instant moment = At(2026, 12, 31, 23h + 59min + 59s + 1ms);
    EXPECT_EQ(GameUtils::ParseDateTime(ToText(moment, "o")), moment);
    // The default form shows whole seconds only, so the millisecond is lost.
    EXPECT_EQ(GameUtils::ParseDateTime(ToText(moment)), std::chrono::floor<std::chrono::seconds>(moment));
    // Compared exactly, so ToText must write enough digits; 5e-324 is the smallest positive
    // double.
    for (const double number : {0.1, -1e300, 5e-324, 123456789.123456789})
        EXPECT_EQ(ParseNumber<double>(ToText(number)), number);
}

enum class Banner { None, New };
// Must stand in the same namespace as Banner, or the enumerator names won't be found.
BOOST_DESCRIBE_ENUM(Banner, None, New)

TEST(Parse, ReadsColorsAndNames) {
    // Differs from the colours expected in the table, so a fallback can't pass for a success.
    const Engine::Color grey{1, 1, 1};
    // In the short form each digit is doubled, so "f00" equals "FF0000". A fourth pair, here 80,
    // sets the fourth component.
    const struct {
        const char* text;
        Engine::Color color;
    } cases[] = {{"#FF0000", {255, 0, 0}},
                 {"#f00", {255, 0, 0}},
                 {"#003A8980", {0, 0x3a, 0x89, 0x80}},
                 {"Red", {255, 0, 0}}};
    for (const auto& [text, expected] : cases) {
        Engine::Color color;
        EXPECT_TRUE(GameUtils::ParseColor(text, color, grey)) << text;
        EXPECT_EQ(color, expected) << text;
    }
    for (const char* text : {"nope", "", "#", "FF0000", "#GG0000", "#FF000"}) {
        Engine::Color color;
        EXPECT_FALSE(GameUtils::ParseColor(text, color, grey)) << text;
        // On failure the fallback is written as well, so callers may use the colour without
        // looking at the result.
        EXPECT_EQ(color, grey) << text;
    }

    // The comparison at the end takes the whole log, so leftovers from earlier tests must go
    // first.
    Engine::LoggedProblems().clear();
    EXPECT_EQ(GameUtils::ParseEnum("New", Banner::None), Banner::New);
    EXPECT_TRUE(Engine::LoggedProblems().empty());
    // Letter case matters, unlike for enums read by FromJson, and the number of an enumerator
    // isn't accepted either. Both give the fallback and one logged error.
    EXPECT_EQ(GameUtils::ParseEnum("new", Banner::None), Banner::None);
    EXPECT_EQ(GameUtils::ParseEnum("1", Banner::None), Banner::None);
    EXPECT_EQ(Engine::LoggedProblems(),
              (std::vector<std::string>{"error: Invalid type: new", "error: Invalid type: 1"}));
}

}  // namespace
}  // namespace Slots
