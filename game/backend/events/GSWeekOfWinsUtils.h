#pragma once

#include <cstdint>
#include <functional>

// For developers: changes to the week of wins. The action is for success alone.
namespace Slots::GSWeekOfWinsUtils {

void CreateLapsedWeekOfWinsPlayer(std::function<void()> successAction);
void AdvanceWeekOfWinsDay(std::function<void()> successAction);
void CheatWeekOfWinsSpinsRequired(std::int32_t requiredSpins, std::function<void()> successAction);

}  // namespace Slots::GSWeekOfWinsUtils
