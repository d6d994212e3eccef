/*
 * Lists the fields of `LevelInfo` for the JSON record support.
 */
#include "game/machine_view/LevelInfo.h"

#include "game/core/json/RecordType.h"

namespace Slots {

RECORD(LevelInfo, (),
       (coinsEarned, keysEarned, maxBetIncreased, machineUnlocked, v4vcAvailable, v4vcMultiplier,
        addedItems));

}  // namespace Slots
