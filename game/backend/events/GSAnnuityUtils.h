#pragma once

#include <cstdint>
#include <functional>

// The annuity, which pays coins every day. Callbacks may be empty, and are called exactly once.
namespace Slots::GSAnnuityUtils {

void GetAnnuityData(std::function<void()> callback);            // updates the game state
void CollectAnnuityReward(std::function<void(bool)> callback);  // also credits the coins

// ---- For developers ----

void DebugClearAnnuityData(std::function<void(bool)> callback);
void DebugResetAnnuityTimer(std::function<void(bool)> callback);
void DebugSetAnnuityDaysLeft(std::int64_t daysLeft, std::function<void(bool)> callback);

}  // namespace Slots::GSAnnuityUtils
