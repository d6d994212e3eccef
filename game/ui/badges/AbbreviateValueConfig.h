#pragma once

#include <cstdint>
#include <string>
#include <vector>

namespace Slots {

// How a large number is shortened: "12K".
struct AbbreviateValueConfig {
    std::vector<std::string> Suffixes{"K", "M", "B", "T", "P", "E"};  // for each time that 1000 goes into it
    std::int64_t MinValue = 10000;                                    // smaller ones are shown whole
    bool FormatValue = true;                                          // these then with separators
    bool ShowDecimals = false;  // shortened ones keep up to four digits that count
};

}  // namespace Slots
