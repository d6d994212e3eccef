/*
 * Brings numbers into the range of another type through two helpers, one for whole numbers and one
 * for doubles, on which the conversions rest. The whole-number Lerp uses the one for doubles and
 * then ToWhole. A remainder and a weighted random draw stand on their own.
 */
#include "game/core/numbers/Numbers.h"

#include <algorithm>
#include <cmath>
#include <limits>
#include <numeric>

#include "engine/object/Clock.h"

namespace Slots::GameUtils {
namespace {

template <class To, class From>
To Fitted(From value) {
    // A plain < between signed and unsigned would turn a negative minimum into a huge number, and
    // 5 would count as below it.
    if (std::cmp_less(value, std::numeric_limits<To>::min())) return std::numeric_limits<To>::min();
    if (std::cmp_greater(value, std::numeric_limits<To>::max())) return std::numeric_limits<To>::max();
    return To(value);
}

template <class To>
To FittedReal(double value) {
    // NaN fails both comparisons below and would reach the cast, which is undefined for it.
    if (std::isnan(value)) return 0;
    if (value <= double(std::numeric_limits<To>::min())) return std::numeric_limits<To>::min();
    // The largest 64-bit numbers round up as doubles, to 2^63 or 2^64. Equality must stop here
    // too, because casting that value is undefined.
    if (value >= double(std::numeric_limits<To>::max())) return std::numeric_limits<To>::max();
    return To(value);
}

}  // namespace

std::int64_t AddValue(std::int64_t a, std::int64_t b) {
    std::int64_t sum = 0;
    return __builtin_add_overflow(a, b, &sum) ? std::numeric_limits<std::int64_t>::max() : sum;
}

std::int64_t Clamp(std::int64_t value, std::int64_t low, std::int64_t high) {
    return value < low ? low : std::min(value, high);
}

std::int64_t Convert(std::uint64_t value) { return Fitted<std::int64_t>(value); }
std::int32_t Convert(std::uint32_t value) { return Fitted<std::int32_t>(value); }
std::int32_t Convert(std::int64_t value) { return Fitted<std::int32_t>(value); }
std::int64_t ToWhole(double value) { return FittedReal<std::int64_t>(value); }
std::uint64_t ToUnsigned(double value) { return FittedReal<std::uint64_t>(value); }

double Lerp(double a, double b, float t) {
    const double part = std::clamp(t, 0.f, 1.f);
    return part * b + (1 - part) * a;
}
std::int64_t Lerp(std::int64_t a, std::int64_t b, float t) {
    return ToWhole(std::nearbyint(Lerp(double(a), double(b), t)));
}

float Mod(float a, float b) { return a - std::floor(a / b) * b; }

int ChooseFromProbabilityArray(const std::vector<double>& probabilities) {
    if (std::ranges::any_of(probabilities, [](double weight) { return weight < 0; })) return 0;
    const double sum = std::accumulate(probabilities.begin(), probabilities.end(), 0.);
    // Written as a negation so that a NaN sum is caught as well.
    if (!(sum > 0)) return 0;
    double drawn = std::uniform_real_distribution(0., sum)(Engine::Random());
    // With weights 1, 3, 6 and 5 drawn, 5 becomes 4, then 1, which is below 6, so the index is 2.
    // A weight of 0 is never chosen.
    for (std::size_t i = 0; i < probabilities.size(); drawn -= probabilities[i++])
        if (drawn < probabilities[i]) return int(i);
    // Reached when rounding leaves `drawn` no smaller than the last weight.
    return 0;
}

}  // namespace Slots::GameUtils
