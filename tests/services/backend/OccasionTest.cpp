/*
 * Checks how the rule of a repeating offer and a moment become one occasion with a begin, an end
 * and a flag. Each row of the table gives a rule as JSON, the moment of asking and the expected
 * occasion, and the loop builds the occasion from the first two.
 */
#include <chrono>

#include <gtest/gtest.h>

#include <boost/json.hpp>

#include "services/backend/offers/Occasion.h"

namespace Services {
namespace {

// The hour is 5 unless given, because the expected occasions begin and end at 05:00 UTC.
Seconds At(int year, unsigned month, unsigned day, int hour = 5) {
    using namespace std::chrono;
    const sys_days date = std::chrono::year(year) / std::chrono::month(month) / std::chrono::day(day);
    return sys_seconds(date + hours(hour)).time_since_epoch().count();
}

TEST(OccasionTest, ComesEachWeekEachMonthOrEachYear) {
    // The end is exclusive: a weekend from Saturday the 26th for two days still runs on Monday at
    // 04:00, but at 05:00 the next one, of 2 January, is told.
    const struct {
        const char* when;
        Seconds at, begin, end;
        bool isRunning;
    } cases[] = {
        // 28 December 2026 is a Monday.
        {R"({"weekday": 6, "days": 2})", At(2026, 12, 27, 23), At(2026, 12, 26), At(2026, 12, 28), true},
        {R"({"weekday": 6, "days": 2})", At(2026, 12, 28, 4), At(2026, 12, 26), At(2026, 12, 28), true},
        {R"({"weekday": 6, "days": 2})", At(2026, 12, 28), At(2027, 1, 2), At(2027, 1, 4), false},
        {R"({"weekday": 7, "days": 2})", At(2026, 12, 28, 9), At(2026, 12, 27), At(2026, 12, 29), true},
        {R"({"day": 10, "days": 4})", At(2026, 12, 14), At(2027, 1, 10), At(2027, 1, 14), false},
        {R"({"day": 30, "days": 5})", At(2027, 1, 2, 9), At(2026, 12, 30), At(2027, 1, 4), true},
        {R"({"month": 12, "day": 24, "days": 3})", At(2026, 12, 26, 12), At(2026, 12, 24), At(2026, 12, 27),
         true},
        {R"({"month": 12, "day": 30, "days": 5})", At(2027, 1, 3), At(2026, 12, 30), At(2027, 1, 4), true},
        {R"({"month": 3, "day": 1, "days": 1})", At(2027, 3, 2), At(2028, 3, 1), At(2028, 3, 2), false},
    };
    for (const auto& [when, at, begin, end, isRunning] : cases) {
        const Occasion occasion(boost::json::parse(when).as_object(), at);
        EXPECT_EQ(occasion.begin, begin) << when << " at " << at;
        EXPECT_EQ(occasion.end, end) << when << " at " << at;
        EXPECT_EQ(occasion.isRunning, isRunning) << when << " at " << at;
    }
}

}  // namespace
}  // namespace Services
