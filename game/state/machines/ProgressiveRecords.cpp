/*
 * Describes the records for the jackpots that a spin changes or wins.
 */
#include "game/state/machines/ProgressiveRecords.h"

#include "game/core/json/RecordType.h"

namespace Slots {

RECORD(ProgressiveInfo, (), (TierName, Major_coin, Minor_coin, Grand));
// These two members have lower-case names in the data, unlike those of ProgressiveInfo.
RECORD(SpinResultProgressiveJackpot, (), (TierName, Reward))
    .Named("TierName", "tiername")
    .Named("Reward", "reward");

}  // namespace Slots
