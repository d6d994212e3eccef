#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

#include "engine/object/Clock.h"

// Amounts and countdowns as players see them.
namespace Slots::GameUtils {

// "9,999", then "10K", "999K", "1M". Amounts from `minValue` on are cut down to full thousands, millions and
// so on.
std::string AbbreviateValue(std::uint64_t value, std::uint64_t minValue);

// Empty when the time is over.
std::optional<std::string> TimeRemainingText(Engine::TimeSpan time);  // "30:05:07", at most "99:59:59"
std::optional<std::string> TimeRemainingTextWithDays(Engine::TimeSpan time);  // "1D:2H:3M:4S", "3H:4M:5S"

std::string TimeRemainingTextWithDDHHMMSS(Engine::TimeSpan time);  // "1 day : 0 hours : 5 mins : 9 s"

inline std::string TryGetCurrencySymbol() { return "$"; }

std::string ReelStopsToString(const std::vector<std::optional<int>>& stops);  // "3, , 4"

}  // namespace Slots::GameUtils
