#include "game/lobby/FormatUtils.h"

#include <algorithm>
#include <iterator>

namespace Slots::FormatUtils {

// Those that have no hundredths.
int GetCurrencyDecimalPlaces(std::string_view currencyCode, int defaultValue) {
    constexpr std::string_view kWhole[] = {"BIF", "CLP", "DJF", "GNF", "ISK", "JPY", "KMF", "KRW",
                                           "PYG", "RWF", "UGX", "VND", "VUV", "XAF", "XOF", "XPF"};
    constexpr std::string_view kThousandths[] = {"BHD", "IQD", "JOD", "KWD", "LYD", "OMR", "TND"};
    if (std::ranges::find(kWhole, currencyCode) != std::end(kWhole)) return 0;
    return std::ranges::find(kThousandths, currencyCode) != std::end(kThousandths) ? 3 : defaultValue;
}

}  // namespace Slots::FormatUtils
