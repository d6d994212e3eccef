/*
 * Checks how amounts are shortened and rounded and how many decimals a currency code has, with
 * pure function calls and no scene.
 */
#include "game/ui/widgets/FormatUtils.h"

#include <gtest/gtest.h>

namespace Slots::FormatUtils {
namespace {

TEST(FormatUtils, ShortensAmounts) {
    const AbbreviateValueConfig all{.MinValue = 0}, decimals{.ShowDecimals = true};
    // Amounts below the default limit of 10,000, negative ones included, keep all their digits.
    // Without decimals the rest is cut off, not rounded.
    EXPECT_EQ(AbbreviateValue(-123456), "-123,456");
    EXPECT_EQ(AbbreviateValue(9'999), "9,999");
    EXPECT_EQ(AbbreviateValue(10'000), "10K");
    EXPECT_EQ(AbbreviateValue(999'999'999), "999M");
    EXPECT_EQ(AbbreviateValue(1'234'567'890), "1B");
    EXPECT_EQ(AbbreviateValue(std::numeric_limits<std::int64_t>::max()), "9E");
    EXPECT_EQ(AbbreviateValue(500, all), "500");
    EXPECT_EQ(AbbreviateValue(1'234'567, decimals), "1.235M");
    // The unit is chosen before rounding, so 999.99K becomes 1000K and not 1M.
    EXPECT_EQ(AbbreviateValue(999'990, decimals), "1000K");
}

TEST(FormatUtils, RoundsToWhatSuitsAnAmount) {
    EXPECT_EQ(CeilingToLimit(999), 1000);
    EXPECT_EQ(CeilingToLimit(1000), 1000);
    EXPECT_EQ(FloorToLimit(99'999), 99'950);
    EXPECT_EQ(CeilingToLimit(0, 10), 0);
    EXPECT_EQ(FloorToLimit(-7), 0);
    constexpr auto kMost = std::numeric_limits<std::int64_t>::max();
    // Rounding up stops at the largest value instead of overflowing.
    EXPECT_EQ(CeilingToLimit(kMost - 1), kMost);
}

TEST(FormatUtils, KnowsTheDecimalsOfCurrencies) {
    const std::pair<const char*, int> cases[] = {{"JPY", 0}, {"EUR", 2}, {"ZMW", 2}, {"KWD", 3},
                                                 {"eur", 9}, {"R F", 9}, {"XXX", 9}};
    // The fallback of 9 differs from every real result here, so it shows which codes were not
    // recognised; lower case is one reason.
    for (const auto& [code, places] : cases) EXPECT_EQ(GetCurrencyDecimalPlaces(code, 9), places) << code;
    EXPECT_THROW(GetCurrencyDecimalPlaces("", 2), std::invalid_argument);
}

}  // namespace
}  // namespace Slots::FormatUtils
