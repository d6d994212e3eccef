/*
 * Describes how the JSON of a spin reply maps to the envelope's members, for `FromJson` in the
 * spin service. The backend's names differ from those of the members, at least in the first
 * letter, so a new member needs its own `Named` too.
 */
#include "game/backend/SpinResultEnvelope.h"

#include "game/core/json/RecordType.h"
#include "game/spin_service/model/SpinResult.h"
#include "game/state/machines/ProgressiveRecords.h"
#include "game/state/player/LevelInfo.h"
#include "game/state/rewards/WelcomeBonusData.h"

namespace Slots {

RECORD(ExperienceInfo, (), (xpFromSpin, levelUpInfo));

// `Player` is missing in this list, because it is read separately.
RECORD(SpinResultEnvelope, (),
       (SpinResult, JackpotBonus, ProgressiveInfo, ExperienceInfo, WelcomeBonusData, SpinTrackId))
    .Named("SpinResult", "spinResult")
    .Named("JackpotBonus", "progressiveResult")
    .Named("ProgressiveInfo", "progressiveInfo")
    .Named("ExperienceInfo", "experienceInfo")
    .Named("WelcomeBonusData", "welcomeBonus")
    .Named("SpinTrackId", "spinTrackId");

}  // namespace Slots
