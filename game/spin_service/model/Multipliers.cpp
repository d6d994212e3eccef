/*
 * Gives `MODEL` the bases and members of the multiplier records. Results have no base, rules
 * derive from `Evaluation`, and entries of a random draw derive from `IWeighted`.
 */
#include "game/spin_service/model/Multipliers.h"

#include "game/core/json/RecordType.h"

namespace Slots::SpinModel {

// `Payout` must not be multiplied again: a win of 50 with a `Multiplier` of 3 has a `Payout` of
// 150.
MODEL(MultiplierResult, (), (Multiplier, Payout));
MODEL(MultipliedBetResult, (), (TotalBetAmount, Multiplier, TotalPayout));
MODEL(WeightedWindowMultiplierResult, (), (Multipliers, TotalMultiplier, MultipliedTotalPayout));
MODEL(SymbolTypeWeightedMultiplierResult, (), (MultiplierMap));
MODEL(CrazyMultiplier, (IWeighted), (Multiplier));
// This is not an `Evaluation`, so it cannot stand in a math model's lists by itself; the free spin
// evaluations point to it.
MODEL(SteppingMultiplier, (), (StartAt, StepBy, Maximum, Last));
MODEL(SimpleMultiplierEvaluation, (Evaluation), (Multiplier));
MODEL(WeightedSimpleMultiplierEvaluation, (Evaluation), (Multipliers));
MODEL(SymbolTypeMultiplierBonus, (), (SymbolCount, Multiplier));
MODEL(SymbolTypeMultiplierEvaluation, (Evaluation), (SymbolType, Bonuses));
MODEL(SymbolTypeWeightedMultiplierEvaluation, (Evaluation), (SymbolType, WeightedMultipliers));
MODEL(WeightedWindowMultiplierEvaluation, (Evaluation), (MultiplierPools, SymbolName));
MODEL(PaylineMultiplierEvaluation, (Evaluation),
      (IsTriggeredByReelReplacementResults, SymbolName, Multipliers));
MODEL(PaylineMappedMultiplierEvaluation, (Evaluation), (SymbolType, Multipliers));
MODEL(CrazyMultiplierEvaluation, (Evaluation), (CrazyMultipliers));
MODEL(WeightedMultipliedBetBonus, (IWeighted), (TotalBetMultiplier));

}  // namespace Slots::SpinModel
