/*
 * Turns amounts into short texts, rounds them to steps that grow with their size, and looks up the
 * decimal places of currencies. The two rounding functions share `GetRoundingLimit` for callers
 * that give no step of their own.
 */
#include "game/ui/widgets/FormatUtils.h"

#include <algorithm>
#include <limits>

#include "game/core/Errors.h"
#include "game/core/logging/Logger.h"
#include "game/core/text/Format.h"

namespace Slots::FormatUtils {

std::string AbbreviateValue(std::int64_t value, const AbbreviateValueConfig& config) {
    // The threshold is at least 1000 whatever the configuration says, so the loop below divides at
    // least once and the suffix index can't fall below 0. Negative amounts are written in full
    // too.
    if (value < std::max<std::int64_t>(config.MinValue, 1000) || config.Suffixes.empty())
        return ToText(value, config.FormatValue ? "n0" : "d");
    double shown = double(value);
    std::size_t thousands = 0;
    while (shown >= 1000) shown /= 1000, ++thousands;
    const std::string& suffix = config.Suffixes[std::min(thousands, config.Suffixes.size()) - 1];
    // Without decimals the rest is cut off, not rounded: 12,999 becomes 12.999 and shows as 12
    // with the first suffix.
    return (config.ShowDecimals ? ToText(shown, "g4") : ToText(std::int64_t(shown))) + suffix;
}

std::int64_t GetRoundingLimit(std::int64_t value) {
    // All digits but the first two count as places, and each pair of places is worth a factor of
    // 10. Three digits give one place and a step of 5; seven give five places and 5 * 100 = 500.
    const int places = std::max(0, int(std::to_string(value).size()) - 2);
    std::int64_t limit = places % 2 ? 5 : 1;
    for (int i = 0; i < places / 2; ++i) limit *= 10;
    return limit;
}

std::int64_t CeilingToLimit(std::int64_t value, std::int64_t roundingLimit) {
    if (value < 1) return 0;
    if (roundingLimit <= 0) roundingLimit = GetRoundingLimit(value);
    const std::int64_t rest = value % roundingLimit;
    // For 1,234 the step is 10 and the rest 4, so 6 is missing and the result is 1,240.
    const std::int64_t missing = rest ? roundingLimit - rest : 0;
    // Limits the addition to what still fits in 64 bits. Close to the maximum the result is the
    // maximum itself, which needn't be a multiple of the step.
    return value + std::min(missing, std::numeric_limits<std::int64_t>::max() - value);
}

std::int64_t FloorToLimit(std::int64_t value, std::int64_t roundingLimit) {
    if (value < 1) return 0;
    if (roundingLimit <= 0) roundingLimit = GetRoundingLimit(value);
    // For 12,345 the step is 50 and the rest 45, which gives 12,300.
    return value - value % roundingLimit;
}

int GetCurrencyDecimalPlaces(std::string_view currencyCode, int defaultValue) {
    if (currencyCode.empty()) throw ArgumentNullError("currencyCode", "A valid currency must be provided.");
    constexpr std::pair<int, std::string_view> kCurrencies[] = {
        // digits after the decimal point, from ISO 4217
        {0, "BIF CLP DJF GNF ISK JPY KMF KRW PYG RWF UGX VND VUV XAF XOF XPF"},
        {2,
         "AED AFN ALL AMD ANG AOA ARS AUD AWG AZN BAM BBD BDT BGN BMD BND BOB BRL BSD BTN BWP BYN BZD CAD "
         "CDF CHF CNY COP CRC CUP CVE CZK DKK DOP DZD EGP ERN ETB EUR FJD FKP GBP GEL GHS GIP GMD GTQ GYD "
         "HKD HNL HTG HUF IDR ILS INR IRR JMD KES KGS KHR KPW KYD KZT LAK LBP LKR LRD LSL MAD MDL MGA MKD "
         "MMK MNT MOP MRU MUR MVR MWK MXN MYR MZN NAD NGN NIO NOK NPR NZD PAB PEN PGK PHP PKR PLN QAR RON "
         "RSD RUB SAR SBD SCR SDG SEK SGD SHP SLE SOS SRD SSP STN SYP SZL THB TJS TMT TOP TRY TTD TWD TZS "
         "UAH USD UYU UZS VES WST XCD YER ZAR ZMW"},
        {3, "BHD IQD JOD KWD LYD OMR TND"}};
    // Each code takes three letters and a space, hence the stride of 4. New codes must keep
    // exactly one space between them, also where two literals join. The comparison is
    // case-sensitive.
    for (const auto& [places, codes] : kCurrencies)
        for (std::size_t at = 0; at < codes.size(); at += 4)
            if (codes.substr(at, 3) == currencyCode) return places;
    return defaultValue;
}

void TestRoundingLimit() {
    const Logger logger("FormatUtils");
    for (std::int64_t nines = 9; nines < 1'000'000'000'000; nines = nines * 10 + 9) {
        logger.Info(Format("{0} => {1}", nines, GetRoundingLimit(nines)));
        logger.Info(Format("{0} => {1}", nines, CeilingToLimit(nines)));
    }
}

}  // namespace Slots::FormatUtils
