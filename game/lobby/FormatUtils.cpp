/*
 * Prepares amounts for display: shortens large numbers with a suffix, rounds to a step that suits
 * their size, and gives the decimal places of a currency.
 */
#include "game/lobby/FormatUtils.h"

#include <algorithm>
#include <iterator>

#include "game/core/text/Format.h"

namespace Slots::FormatUtils {

std::string AbbreviateValue(std::int64_t value, const AbbreviateValueConfig& config) {
    // The bound of 1000 holds even if MinValue is lower. It ensures at least one division below,
    // so the index of the suffix cannot fall below 0.
    if (value < std::max<std::int64_t>(config.MinValue, 1000) || config.Suffixes.empty())
        return ToText(value, config.FormatValue ? "n0" : "d");
    double shown = double(value);
    std::size_t thousands = 0;
    while (shown >= 1000) shown /= 1000, ++thousands;
    // 1,234,567 is divided twice, to 1.234567, so thousands is 2 and Suffixes[1] is taken.
    const std::string& suffix = config.Suffixes[std::min(thousands, config.Suffixes.size()) - 1];
    // Without decimals the fraction is cut off, not rounded: 1,999 shows 1 before the suffix.
    return (config.ShowDecimals ? ToText(shown, "g4") : ToText(std::int64_t(shown))) + suffix;
}

// The step grows with the number of digits: 1 for two digits, 5 for three, 10 for four, 50 for
// five. For 12,341 places is 3, which is odd, so 5 is multiplied by 10 once.
std::int64_t GetRoundingLimit(std::int64_t value) {
    const int places = std::max(0, int(std::to_string(value).size()) - 2);
    std::int64_t limit = places % 2 ? 5 : 1;
    for (int i = 0; i < places / 2; ++i) limit *= 10;
    return limit;
}

std::int64_t CeilingToLimit(std::int64_t value, std::int64_t roundingLimit) {
    if (value < 1) return 0;
    if (roundingLimit <= 0) roundingLimit = GetRoundingLimit(value);
    // 12,341 with step 50 leaves 41 and becomes 12,350; a multiple of the step stays as it is.
    const std::int64_t rest = value % roundingLimit;
    return rest ? value + roundingLimit - rest : value;
}

std::int64_t FloorToLimit(std::int64_t value, std::int64_t roundingLimit) {
    if (value < 1) return 0;
    if (roundingLimit <= 0) roundingLimit = GetRoundingLimit(value);
    // 12,341 with step 50 becomes 12,300.
    return value - value % roundingLimit;
}

// Those that have no hundredths.
int GetCurrencyDecimalPlaces(std::string_view currencyCode, int defaultValue) {
    constexpr std::string_view kWhole[] = {"BIF", "CLP", "DJF", "GNF", "ISK", "JPY", "KMF", "KRW",
                                           "PYG", "RWF", "UGX", "VND", "VUV", "XAF", "XOF", "XPF"};
    constexpr std::string_view kThousandths[] = {"BHD", "IQD", "JOD", "KWD", "LYD", "OMR", "TND"};
    // The comparison is case-sensitive, so "jpy" gets defaultValue, as does any code in neither
    // list.
    if (std::ranges::find(kWhole, currencyCode) != std::end(kWhole)) return 0;
    return std::ranges::find(kThousandths, currencyCode) != std::end(kThousandths) ? 3 : defaultValue;
}

}  // namespace Slots::FormatUtils
