/*
 * Lets a new level's rewards be read from JSON under the members' own names.
 */
#include "game/state/player/LevelInfo.h"

#include "game/core/json/RecordType.h"

namespace Slots {

RECORD(LevelInfo, (),
       (coinsEarned, keysEarned, maxBetIncreased, machineUnlocked, v4vcAvailable, v4vcMultiplier,
        addedItems));

}  // namespace Slots
