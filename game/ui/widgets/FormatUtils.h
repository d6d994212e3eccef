#pragma once

#include <cstdint>
#include <string>
#include <string_view>

#include "game/ui/badges/AbbreviateValueConfig.h"

// Amounts as players and reports need them.
namespace Slots::FormatUtils {

// "9,999", then "10K", "999K", "1M"; with decimals "1.235M".
std::string AbbreviateValue(std::int64_t value, const AbbreviateValueConfig& config = {});

// Amounts look better round: 10 for four digits, 50 for five, 100 for six.
std::int64_t GetRoundingLimit(std::int64_t value);
// To a multiple of the limit; 0: of that which suits the value. What is below 1 becomes 0.
std::int64_t CeilingToLimit(std::int64_t value, std::int64_t roundingLimit = 0);
std::int64_t FloorToLimit(std::int64_t value, std::int64_t roundingLimit = 0);

// How many digits a currency has behind the point: 2 for "EUR", 0 for "JPY".
int GetCurrencyDecimalPlaces(std::string_view currencyCode, int defaultValue);

void TestRoundingLimit();  // logs how 9, 99, 999 and so on are rounded

}  // namespace Slots::FormatUtils
