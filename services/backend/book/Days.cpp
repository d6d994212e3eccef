#include "services/backend/book/Days.h"

#include <algorithm>

#include "engine/object/Clock.h"
#include "services/backend/book/PlayerBook.h"

namespace Services {
namespace {

constexpr Seconds kFirstHour = 5 * kHour;

struct LastDay {
    std::int64_t number = 0, date = 0;
    Seconds begins = 0;
};
BOOST_DESCRIBE_STRUCT(LastDay, (), (number, date, begins))
constexpr Shared<LastDay> kLastDay{"day"};
constexpr const char* kOfTheDevice = "device";

Seconds Ahead(Seconds moment) {
    return Engine::LocalOffset(Engine::Instant(std::chrono::seconds(moment))).count();
}

// How many days are over when this date begins: no more than dates have passed, because each change of the
// zone could bring a new day else, and no more than fit into the time.
std::int64_t DaysUntil(std::int64_t date, const LastDay& last) {
    return std::min(date - last.date, (BeginningOfDate(date) - last.begins + kDay / 2) / kDay);
}

}  // namespace

std::int64_t DateOf(Seconds moment) { return (moment + Ahead(moment) - kFirstHour) / kDay; }

Seconds BeginningOfDate(std::int64_t number) {
    const Seconds byTheClock = number * kDay + kFirstHour;
    return byTheClock - Ahead(byTheClock - Ahead(byTheClock));  // the clock may have been changed that night
}

PlayerDay DayIn(PlayerBook& book, Seconds now) {
    const LastDay* known = book.Find(kLastDay, kOfTheDevice);
    LastDay day = known ? *known : LastDay();
    const std::int64_t date = DateOf(now);
    if (const std::int64_t days = DaysUntil(date, day); days > 0)
        day = book.Change(kLastDay, kOfTheDevice) = {day.number + days, date, BeginningOfDate(date)};
    std::int64_t next = std::max(date, day.date) + 1;
    if (DaysUntil(next, day) < 1) ++next;
    return {day.number, day.begins, BeginningOfDate(next)};
}

}  // namespace Services
