/*
 * Lists the members of a personal jackpot's record and turns its name into an index.
 */
#include "game/state/machines/PersonalProgJackpotTier.h"

#include "game/core/json/RecordType.h"

namespace Slots {

RECORD(PersonalProgJackpotTier, (),
       (name, enabled, minMult, maxMult, percentInc, minBetIndex, maxBetIndex, scope, accUnit, accRate,
        coinInc, coinIncArray, min, max));

// The comparison is case-sensitive, so "minor" gives -1, which a caller has to rule out before
// indexing with it.
int PersonalProgJackpotTier::GetJackpotIndex() const {
    if (name == "Minor") return 0;
    if (name == "Major") return 1;
    return name == "Grand" ? 2 : -1;
}

}  // namespace Slots
