#pragma once

#include <cstdint>
#include <memory>
#include <vector>

namespace Slots {

struct ItemType;

// What a new level brings.
struct LevelInfo {
    std::int64_t coinsEarned = 0;
    std::int32_t keysEarned = 0;
    bool maxBetIncreased = false, machineUnlocked = false;
    bool v4vcAvailable = false;  // a video multiplies the coins
    float v4vcMultiplier = 0;
    std::vector<std::shared_ptr<ItemType>> addedItems;  // for the player's profile
};

}  // namespace Slots
