#pragma once

#include <string>
#include <string_view>
#include <vector>

// Lists that content writes into one text. The pieces between two separators count even if they are empty.
namespace Slots::DataTableTools {

inline constexpr std::string_view SplitCommaSpaceAndTab = ", \t", SplitComma = ",", SplitSpace = " ";

std::vector<std::string> GetStringArray(std::string_view csvData,
                                        std::string_view csv = SplitCommaSpaceAndTab);
// An empty piece is 0; one that is no number is -1 among integers and 0 among the others.
std::vector<int> GetIntArray(std::string_view csvData, std::string_view csv = SplitCommaSpaceAndTab);
std::vector<float> GetFloatArray(std::string_view csvData, std::string_view csv = SplitCommaSpaceAndTab);

}  // namespace Slots::DataTableTools
