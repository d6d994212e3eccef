#pragma once

#include <cstdint>
#include <vector>

// Arithmetic that never leaves the range of its numbers: coins do not wrap around.
namespace Slots::GameUtils {

// The sum; the largest number of all if it has no room, at either end.
std::int64_t AddValue(std::int64_t a, std::int64_t b);

std::int64_t Clamp(std::int64_t value, std::int64_t low, std::int64_t high);  // `low` counts first

// Into a narrower type; what has no room there becomes the nearest number that has.
std::int64_t Convert(std::uint64_t value);
std::int32_t Convert(std::uint32_t value);
std::int32_t Convert(std::int64_t value);
std::int64_t ToWhole(double value);      // without its fraction; not-a-number is 0
std::uint64_t ToUnsigned(double value);  // likewise

// From `a` to `b` while `t` goes from 0 to 1, and no further. Whole numbers are rounded, halves to even.
double Lerp(double a, double b, float t);
std::int64_t Lerp(std::int64_t a, std::int64_t b, float t);

// The place of `a` on a ring of length `b`: Mod(-1, 5) is 4.
float Mod(float a, float b);

// An index, drawn by these weights; 0 if there is nothing to draw from or a weight is negative.
int ChooseFromProbabilityArray(const std::vector<double>& probabilities);

}  // namespace Slots::GameUtils
