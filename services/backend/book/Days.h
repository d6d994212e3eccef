#pragma once

#include "services/backend/book/Records.h"

// A player's day begins at five in the morning, by the clock and the zone of the device. So an evening is one
// day, also if it goes on past midnight.
namespace Services {

class PlayerBook;

std::int64_t DateOf(Seconds moment);           // the number of its day since 1970
Seconds BeginningOfDate(std::int64_t number);  // there may be 23 or 25 hours to the next one

// The day that goes on. Whatever comes once a day asks for it, and not for the date, because the device may
// travel: a date that comes again is no new day, and one that is skipped on the way is none that was missed.
struct PlayerDay {
    std::int64_t number = 0;  // one more than that of the day before
    Seconds begins = 0, ends = 0;

    // Whether an earlier day, which was to end at this moment, is over.
    bool HasPassed(Seconds end) const { return end - begins < kDay / 2; }
};
PlayerDay DayIn(PlayerBook& book, Seconds now);

}  // namespace Services
