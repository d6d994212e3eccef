#pragma once

#include <string>
#include <string_view>

namespace Slots {

enum class CompareResult { LeftLessThanRight = -1, Equal = 0, LeftGreaterThanRight = 1 };

namespace GameUtils {

// Of this build: what players see in the settings, and what the backend compares with its minimum.
std::string GetVersionNumber();

// Two versions such as "1.10.2", part by part; of two that begin alike the longer one is the greater. One
// that cannot be read makes the left one the lesser, so that nobody is asked to update because of it.
CompareResult CompareVersion(std::string_view versionL, std::string_view versionR);

}  // namespace GameUtils
}  // namespace Slots
