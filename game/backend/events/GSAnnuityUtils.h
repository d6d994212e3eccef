#pragma once

#include <cstdint>
#include <functional>

// The offer that pays coins every day. Each callback may be none, and comes exactly once.
namespace Slots::GSAnnuityUtils {

void GetAnnuityData(std::function<void()> callback);            // into the game state
void CollectAnnuityReward(std::function<void(bool)> callback);  // and credits it

// ---- For developers ----

void DebugClearAnnuityData(std::function<void(bool)> callback);
void DebugResetAnnuityTimer(std::function<void(bool)> callback);
void DebugSetAnnuityDaysLeft(std::int64_t daysLeft, std::function<void(bool)> callback);

}  // namespace Slots::GSAnnuityUtils
