#pragma once

#include <string>

namespace Slots::IntegerExtensions {

// The ending of an ordinal number: "st" for 21, "th" for 11.
inline std::string GetOrdinal(int number) {
    if (number / 10 % 10 == 1) return "th";
    switch (number % 10) {
        case 1: return "st";
        case 2: return "nd";
        case 3: return "rd";
        default: return "th";
    }
}

}  // namespace Slots::IntegerExtensions
