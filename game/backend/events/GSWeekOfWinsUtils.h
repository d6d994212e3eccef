#pragma once

#include <cstdint>
#include <functional>
#include <memory>

namespace Slots {
struct WelcomeBonusRewardData;
}

namespace Slots::GSWeekOfWinsUtils {

// Collects the first gift that is ready, and updates the game state. The callback gets the gift's content, or
// null, and the day that it belongs to.
void CollectWeekOfWinsBonus(
    std::function<void(std::shared_ptr<WelcomeBonusRewardData>, int dayIndex)> callback);

// ---- For developers. The action is only called after a success ----

void CreateLapsedWeekOfWinsPlayer(std::function<void()> successAction);
void AdvanceWeekOfWinsDay(std::function<void()> successAction);
void CheatWeekOfWinsSpinsRequired(std::int32_t requiredSpins, std::function<void()> successAction);

}  // namespace Slots::GSWeekOfWinsUtils
