#pragma once

#include <cstdint>
#include <memory>
#include <vector>

namespace Slots {

struct ItemType;

// The rewards of a new level.
struct LevelInfo {
    std::int64_t coinsEarned = 0;
    std::int32_t keysEarned = 0;
    bool maxBetIncreased = false, machineUnlocked = false;
    bool v4vcAvailable = false;  // the player can multiply the coins by watching a video
    float v4vcMultiplier = 0;
    std::vector<std::shared_ptr<ItemType>> addedItems;  // items for the player's profile
};

}  // namespace Slots
