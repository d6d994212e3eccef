/*
 * Registers the elevator's records for JSON; DozuzozuvEvaluation names Evaluation as its base,
 * while the other two have none.
 */
#include "game/spin_service/model/Dozuzozuv.h"

#include "game/core/json/RecordType.h"

namespace Slots::SpinModel {

MODEL(DozuzozuvEvaluation, (Evaluation), (ArrowChancePerWildStack, Floors));
MODEL(DozuzozuvFloor, (), (WildMultiplier, ReelSetName, ArrowChancePerWildStack));
MODEL(DozuzozuvResult, (), (ArrowUp, DozuzozuvBonusSpins, TotalPayout));

}  // namespace Slots::SpinModel
