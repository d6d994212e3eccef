/*
 * Lists the JSON fields of weighted table entries, which derive from `IWeighted` and add a single
 * field of their own.
 */
#include "game/spin_service/model/WeightedValues.h"

#include "game/core/json/RecordType.h"

namespace Slots::SpinModel {

MODEL(WeightedIdentifier, (IWeighted), (Value));
MODEL(WeightedInt32, (IWeighted), (Value));
MODEL(WeightedUInt32, (IWeighted), (Value));
MODEL(WeightedUInt64, (IWeighted), (Value));
MODEL(WeightedString, (IWeighted), (Value));
MODEL(WeightedStringArray, (IWeighted), (Value));
MODEL(WeightedWeightedStringArray, (IWeighted), (Value));
MODEL(WeightedPayout, (IWeighted), (Payout));
MODEL(WeightedJackpotBonus, (IWeighted), (Key));
// Has no weight: a `Chance` of 1 with `OutOf` 4 means one in four.
MODEL(RandomChance, (), (Chance, OutOf));

}  // namespace Slots::SpinModel
