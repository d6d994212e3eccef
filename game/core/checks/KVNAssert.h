#pragma once

#include <cmath>
#include <cstdint>
#include <string_view>

// Checks that tell their caller whether a condition holds, so that it can stop. A failed one is not reported
// anywhere, and nothing throws: the message is for the reader of the code.
//
//     if (!KVNAssert::MustNotBeNull(machine, "a machine is loaded")) return;
namespace Slots::KVNAssert {

inline constexpr double DEFAULT_EPSILON = 0.0001f;

inline bool MustBeTrue(bool condition, std::string_view = {}) { return condition; }
inline bool MustBeFalse(bool condition, std::string_view = {}) { return !condition; }
template <class Pointer>
bool MustBeNull(const Pointer& object, std::string_view = {}) {
    return !object;
}
template <class Pointer>
bool MustNotBeNull(const Pointer& object, std::string_view = {}) {
    return bool(object);
}
template <class Value, class Expected>
bool MustBeEqual(const Value& actual, const Expected& expected, std::string_view = {}) {
    return actual == expected;
}
inline bool MustBeApproximatelyEqual(double actual, double expected, std::string_view = {},
                                     double tolerence = DEFAULT_EPSILON) {
    return std::abs(actual - expected) < tolerence;
}
inline bool MustBeValidIndex(std::int64_t index, std::int64_t size, std::string_view = {}) {
    return index >= 0 && index < size;
}

// Marks states that should never be reached.
inline void Fail(std::string_view) {}

}  // namespace Slots::KVNAssert
