/*
 * Holds the version number and compares two versions by splitting them at the dots and reading the
 * parts as numbers.
 */
#include "game/core/text/Versions.h"

#include "game/core/text/Parse.h"

namespace Slots {

constexpr const char* kVersion = "1.0.0";

std::string GameUtils::GetVersionNumber() { return kVersion; }

CompareResult GameUtils::CompareVersion(std::string_view versionL, std::string_view versionR) {
    const auto compared = [](auto left, auto right) {
        if (left == right) return CompareResult::Equal;
        return left < right ? CompareResult::LeftLessThanRight : CompareResult::LeftGreaterThanRight;
    };
    const auto left = Split(versionL, "."), right = Split(versionR, ".");
    for (std::size_t i = 0; i < std::min(left.size(), right.size()); ++i) {
        const auto l = ParseNumber<int>(left[i]), r = ParseNumber<int>(right[i]);
        if (!l || !r) return CompareResult::LeftLessThanRight;
        // Numbers, not texts, are compared: "1.10" is greater than "1.9". The first difference
        // decides, so later parts are not even read.
        if (*l != *r) return compared(*l, *r);
    }
    return compared(left.size(), right.size());
}

}  // namespace Slots
