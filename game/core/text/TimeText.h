/*
 * Declares the functions that write moments and time spans by a format, and the English names of
 * months and weekdays that they use.
 */
#pragma once

#include <string>
#include <string_view>

#include "game/core/text/Format.h"

namespace Slots {

// `zone` is the text for the letter "K": "Z", "+02:00" or nothing.
std::string ShowMoment(LocalTime moment, std::string_view zone, std::string_view format);
// An empty format shows days and fractions only if there are some.
std::string ShowSpan(Engine::TimeSpan span, std::string_view format);

// January has index 0, so a month's number must be lowered by one.
inline constexpr std::string_view kMonths[] = {"January",   "February", "March",    "April",
                                               "May",       "June",     "July",     "August",
                                               "September", "October",  "November", "December"};
// Starts with Sunday, as `c_encoding` does.
inline constexpr std::string_view kWeekdays[] = {"Sunday",   "Monday", "Tuesday", "Wednesday",
                                                 "Thursday", "Friday", "Saturday"};

}  // namespace Slots
