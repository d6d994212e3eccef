#include "services/backend/offers/Occasion.h"

#include <chrono>

#include "services/backend/book/Days.h"
#include "services/backend/offers/Offers.h"

namespace Services {
namespace {

using namespace std::chrono;

// Its first day in the week, month or year of `today`, or so many of them later.
sys_days FirstDay(const boost::json::object& when, sys_days today, int later) {
    if (when.contains("weekday")) {
        const days sinceMonday = weekday(today) - Monday;
        return today - sinceMonday + days(NumberIn<int>(when, "weekday") - 1) + weeks(later);
    }
    const day first(NumberIn<unsigned>(when, "day"));
    const year_month_day date(today);
    if (when.contains("month"))
        return (date.year() + years(later)) / month(NumberIn<unsigned>(when, "month")) / first;
    return (date.year() / date.month() + months(later)) / first;
}

}  // namespace

Occasion::Occasion(const boost::json::object& when, Seconds at) {
    const sys_days today{days(DateOf(at))};
    const auto beginning = [](sys_days date) { return BeginningOfDate(date.time_since_epoch().count()); };
    for (int later = -1; end <= at; later++) {  // one that began last month may still go on
        const sys_days first = FirstDay(when, today, later);
        begin = beginning(first);
        end = beginning(first + days(NumberIn<int>(when, "days")));
    }
    isRunning = begin <= at;
}

}  // namespace Services
