#pragma once

#include <cstdint>
#include <functional>
#include <memory>

namespace Slots {
struct WelcomeBonusRewardData;
}

namespace Slots::GSWeekOfWinsUtils {

// Credits the first gift that waits, and takes over the week's new record. The callback gets what was in the
// gift, or none, and its day.
void CollectWeekOfWinsBonus(
    std::function<void(std::shared_ptr<WelcomeBonusRewardData>, int dayIndex)> callback);

// ---- For developers. The action comes only after a success ----

void CreateLapsedWeekOfWinsPlayer(std::function<void()> successAction);
void AdvanceWeekOfWinsDay(std::function<void()> successAction);
void CheatWeekOfWinsSpinsRequired(std::int32_t requiredSpins, std::function<void()> successAction);

}  // namespace Slots::GSWeekOfWinsUtils
