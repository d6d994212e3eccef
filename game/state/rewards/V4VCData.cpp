/*
 * Describes the reward for watching a video for JSON.
 */
#include "game/state/rewards/V4VCData.h"

#include "game/core/json/RecordType.h"

namespace Slots {

RECORD(V4VCData, (), (Value, VideoLimit, RechargeSeconds, VisualCoins));

}  // namespace Slots
