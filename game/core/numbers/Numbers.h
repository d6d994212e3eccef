#pragma once

#include <cstdint>
#include <vector>

// Arithmetic that stops at the limits of its types, so that an amount of coins never wraps around.
namespace Slots::GameUtils {

// The sum, or the largest number if the sum is out of range, even if it is too low.
std::int64_t AddValue(std::int64_t a, std::int64_t b);

// Compares with `low` first, which matters if `low` is above `high`.
std::int64_t Clamp(std::int64_t value, std::int64_t low, std::int64_t high);

// Converts to a narrower type. A number out of its range becomes the nearest one in it.
std::int64_t Convert(std::uint64_t value);
std::int32_t Convert(std::uint32_t value);
std::int32_t Convert(std::int64_t value);
std::int64_t ToWhole(double value);      // drops the fraction; NaN becomes 0
std::uint64_t ToUnsigned(double value);  // drops the fraction; NaN becomes 0

// Goes from `a` to `b` while `t` goes from 0 to 1, and stops there. Whole numbers are rounded, halves to
// even.
double Lerp(double a, double b, float t);
std::int64_t Lerp(std::int64_t a, std::int64_t b, float t);

// The remainder, which is never negative for a positive `b`: Mod(-1, 5) is 4.
float Mod(float a, float b);

// Draws an index by these weights; 0 if the list is empty or a weight is negative.
int ChooseFromProbabilityArray(const std::vector<double>& probabilities);

}  // namespace Slots::GameUtils
