/*
 * Cuts content's one-text lists at their separators and converts each piece, so an entry keeps its
 * place even if it is empty or unreadable.
 */
#include "game/core/data/DataTableTools.h"

#include "game/core/text/Parse.h"

namespace Slots::DataTableTools {
namespace {

// Read as integers, "3,x,,7" gives 3, -1, 0 and 7: `noNumber` replaces only pieces that fail to
// parse.
template <class Number>
std::vector<Number> Numbers(std::string_view csvData, std::string_view csv, Number noNumber) {
    std::vector<Number> numbers;
    for (const std::string_view piece : Split(csvData, csv))
        numbers.push_back(piece.empty() ? Number() : ParseNumber<Number>(piece).value_or(noNumber));
    return numbers;
}

}  // namespace

std::vector<std::string> GetStringArray(std::string_view csvData, std::string_view csv) {
    const auto pieces = Split(csvData, csv);
    return {pieces.begin(), pieces.end()};
}
std::vector<int> GetIntArray(std::string_view csvData, std::string_view csv) {
    return Numbers<int>(csvData, csv, -1);
}
std::vector<float> GetFloatArray(std::string_view csvData, std::string_view csv) {
    return Numbers<float>(csvData, csv, 0);
}

}  // namespace Slots::DataTableTools
