/*
 * Lists the JSON fields of the watermark bonus: its configuration, the tiers nested in
 * `WatermarkBonuses`, and the counts reported by a free spin.
 */
#include "game/spin_service/model/VuzezezoDaVav.h"

#include "game/core/json/RecordType.h"

namespace Slots::SpinModel {

MODEL(VuzezezoDaVavEvaluation, (Evaluation),
      (TriggerSymbolType, TriggerSymbolCount, MathModelIdToSpin, FreeSpinsAwarded, TransformSymbol,
       WatermarkPool, WatermarkBonuses));
MODEL(VuzezezoDaVavBonus, (), (RequiredObservedWatermarks, AdditionalFreeSpins, SymbolToTransform));
MODEL(VuzezezoDaVavResult, (), (WatermarkCount, TotalWatermarkCount));

}  // namespace Slots::SpinModel
