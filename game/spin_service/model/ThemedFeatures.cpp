/*
 * Lists, for the JSON layer, the bases and fields of the themed features; configurations derive
 * from `Evaluation`, the one result has no base.
 */
#include "game/spin_service/model/ThemedFeatures.h"

#include "game/core/json/RecordType.h"

namespace Slots::SpinModel {

MODEL(SideReelTreasureEvaluation, (Evaluation), (Symbols, Bonus));
MODEL(SideReelTreasureResult, (), (Symbol, Multiplier, SymbolBecomesWild));
MODEL(FireAndIceEvaluation, (Evaluation),
      (MathModelIdToSpin, TriggerSymbolType, FreeSpinBonuses, FreeSpinRetriggers, WeightedWildMultipliers,
       RespinTriggerReelIndexes, RespinReelSetName, RespinTriggerSymbolType));
MODEL(VovaZuvaEvaluation, (Evaluation),
      (TriggerSymbolType, FreeSpinBonuses, MaximumFreeSpins, MathModelIdToSpin, RetriggerSpins));
// A pool has a weight of its own, besides those of its windows.
MODEL(VezIzevodEvaluation, (Evaluation), (TriggerReelSetName, Pools));

}  // namespace Slots::SpinModel
