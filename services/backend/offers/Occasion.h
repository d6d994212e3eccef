#pragma once

#include <boost/json/object.hpp>

#include "services/backend/book/Records.h"

namespace Services {

// Some days that come round again, as authors write them. They begin in the morning, like a player's day:
//
//     {"weekday": 6, "days": 2}              each weekend; 1 is Monday
//     {"day": 10, "days": 4}                 each month, from its 10th day
//     {"month": 12, "day": 24, "days": 3}    each year
struct Occasion {
    // The one that goes on at a moment, or the next one.
    Occasion(const boost::json::object& when, Seconds at);

    Seconds begin = 0, end = 0;
    bool isRunning = false;
};

}  // namespace Services
