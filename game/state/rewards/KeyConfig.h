#pragma once

#include <cstdint>
#include <vector>

namespace Slots {

// How many keys each level gives. Keys unlock machines.
struct KeyConfig {
    // The first higher level that gives keys; 0 if there is none.
    int GetNextLevelForKeys(int currentLevel) const;

    std::vector<std::int32_t> KeysPerLevel;
};

}  // namespace Slots
