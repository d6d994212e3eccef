#pragma once

#include <cstdint>
#include <string>
#include <vector>

namespace Slots {

// How large numbers are abbreviated: "12K".
struct AbbreviateValueConfig {
    std::vector<std::string> Suffixes{"K", "M", "B", "T", "P", "E"};  // one for each power of 1000
    std::int64_t MinValue = 10000;                                    // smaller numbers are shown in full
    // Numbers in full get separators between thousands.
    bool FormatValue = true;
    bool ShowDecimals = false;  // abbreviated numbers have up to four significant digits
};

}  // namespace Slots
