/*
 * Lists the JSON fields of two bonuses, each with a configuration based on `Evaluation` and a
 * result without a base; one result nests whole spin results.
 */
#include "game/spin_service/model/WalkingWilds.h"

#include "game/core/json/RecordType.h"

namespace Slots::SpinModel {

MODEL(WalkingWildBonusEvaluation, (Evaluation),
      (FreeSpinTriggerSymbolType, FreeSpinTriggerSymbolCount, MaxFreeSpins, BonusMathModelName,
       FreeSpinMathModelName, WildSymbolName));
MODEL(WalkingWildBonusResult, (), (BonusSpins, BonusPayout, FreeSpins, FreeSpinPayout, TotalPayout));
MODEL(EmberRunEvaluation, (Evaluation), (SymbolType, TriggerCount));
MODEL(EmberRunResult, (), (TriggerSymbolCount, ObservedSymbolCount));

}  // namespace Slots::SpinModel
