#pragma once

#include <cstdint>
#include <vector>

namespace Slots {

// How many keys each level brings. Keys open machines.
struct KeyConfig {
    int GetNextLevelForKeys(int currentLevel) const;  // the first one above with keys; 0: there is none

    std::vector<std::int32_t> KeysPerLevel;
};

}  // namespace Slots
