/*
 * Lists the settings of the daily challenges that JSON can fill.
 */
#include "game/state/rewards/DailyChallengesConfig.h"

#include "game/core/json/RecordType.h"

namespace Slots {

RECORD(DailyChallengesConfig, (),
       (enabled, displayOnSessionStart, displayAsToastsOnStart, unlockLevel, cascadingToastsDelay));

}  // namespace Slots
