#pragma once

#include <cstdint>
#include <string>
#include <string_view>

#include "game/ui/badges/AbbreviateValueConfig.h"

// Amounts in the forms that players and reports need.
namespace Slots::FormatUtils {

// "9,999", then "10K", "999K", "1M"; with `ShowDecimals` also "1.235M".
std::string AbbreviateValue(std::int64_t value, const AbbreviateValueConfig& config = {});

// The step to which an amount is rounded, so that it looks good: 10 for four digits, 50 for five, 100 for
// six.
std::int64_t GetRoundingLimit(std::int64_t value);
// Round up or down to a multiple of `roundingLimit`; 0 for the step that suits the value. Values below 1
// become 0.
std::int64_t CeilingToLimit(std::int64_t value, std::int64_t roundingLimit = 0);
std::int64_t FloorToLimit(std::int64_t value, std::int64_t roundingLimit = 0);

// The number of digits after a currency's decimal point: 2 for "EUR", 0 for "JPY".
int GetCurrencyDecimalPlaces(std::string_view currencyCode, int defaultValue);

void TestRoundingLimit();  // logs the rounding steps for 9, 99, 999 and so on

}  // namespace Slots::FormatUtils
