#pragma once

#include <string>
#include <string_view>

namespace Slots {

enum class CompareResult { LeftLessThanRight = -1, Equal = 0, LeftGreaterThanRight = 1 };

namespace GameUtils {

// The version of this build. Players see it in the settings, and the backend compares it with its minimum.
std::string GetVersionNumber();

// Compares versions such as "1.10.2" part by part. If one is the beginning of the other, the longer one is
// greater. If a version cannot be read, the left one counts as less, so that nobody is asked to update
// because of it.
CompareResult CompareVersion(std::string_view versionL, std::string_view versionR);

}  // namespace GameUtils
}  // namespace Slots
