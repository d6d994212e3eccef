#pragma once

#include <string>
#include <string_view>
#include <vector>

// Reads lists that content writes as one text. Two separators in a row have an empty piece between them.
namespace Slots::DataTableTools {

inline constexpr std::string_view SplitCommaSpaceAndTab = ", \t", SplitComma = ",", SplitSpace = " ";

std::vector<std::string> GetStringArray(std::string_view csvData,
                                        std::string_view csv = SplitCommaSpaceAndTab);
// An empty piece is 0. A piece that is not a number is -1 among integers, and 0 among floats.
std::vector<int> GetIntArray(std::string_view csvData, std::string_view csv = SplitCommaSpaceAndTab);
std::vector<float> GetFloatArray(std::string_view csvData, std::string_view csv = SplitCommaSpaceAndTab);

}  // namespace Slots::DataTableTools
