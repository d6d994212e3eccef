/*
 * Gives `MODEL` the bases and members of the free spin records. The rules derive from
 * `Evaluation`, while the outcome of a spin, `FreeSpinBonusResult`, has no base.
 */
#include "game/spin_service/model/FreeSpins.h"

#include "game/core/json/RecordType.h"

namespace Slots::SpinModel {

// `SpinResults` holds whole spin results, and each of them can hold a `FreeSpinBonusResult` again,
// so code that walks through this data must expect nesting.
MODEL(FreeSpinBonusResult, (),
      (SymbolType, SymbolCount, CascadeCount, Multiplier, TotalPayout, BonusIndex, SpinResults, Retrigger,
       SpinsAwarded));
MODEL(FreeSpinsEvaluation, (Evaluation),
      (MathModelIdToSpin, TriggerSymbolType, FreeSpinBonuses, CrazyMultipliers, SteppingMultiplier));
MODEL(FreeSpinBonus, (), (SymbolCount, SpinsAwarded, Multiplier));
MODEL(FreeSpinsCascadeEvaluation, (Evaluation), (MathModelIdToSpin, Bonuses));
MODEL(FreeSpinBonusCascade, (), (Cascades, SpinsAwarded));
MODEL(FreeSpinsRampingMultiplierEvaluation, (Evaluation),
      (MathModelIdToSpin, TriggerSymbolType, TriggerSymbolCount, SpinsAwarded, RetriggerChance,
       RetriggerSpinsAwarded));
MODEL(WeightedFreeSpinBonusWithRetrigger, (IWeighted),
      (SpinCount, MathModelIdToSpin, RetriggerSymbolCount, RetriggerSpinCount));
MODEL(FreeSpinsConfiguration, (), (ReelSetName, FirstStops, LastStops));

}  // namespace Slots::SpinModel
