#pragma once

#include <string_view>

namespace Slots::FormatUtils {

// How many digits a currency has behind the point: 2 for "EUR", 0 for "JPY".
int GetCurrencyDecimalPlaces(std::string_view currencyCode, int defaultValue);

}  // namespace Slots::FormatUtils
