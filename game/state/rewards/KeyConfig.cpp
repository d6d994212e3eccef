/*
 * Describes the keys per level for JSON and searches them.
 */
#include "game/state/rewards/KeyConfig.h"

#include "game/core/json/RecordType.h"

namespace Slots {

RECORD(KeyConfig, (), (KeysPerLevel));

int KeyConfig::GetNextLevelForKeys(int currentLevel) const {
    // The index is the level: with {0, 0, 5, 0, 3}, level 2 leads to 4.
    for (int level = std::max(0, currentLevel + 1); level < int(KeysPerLevel.size()); ++level)
        if (KeysPerLevel[std::size_t(level)] > 0) return level;
    return 0;
}

}  // namespace Slots
