#pragma once

#include "game/spin_service/model/SpinModel.h"

// Multipliers of a whole win, of the bet, or of single symbols. The amounts in the results are already
// multiplied.
namespace Slots::SpinModel {

struct ReelWindowMappingInt32;
struct WeightedInt32;
struct WeightedUInt32;

struct MultiplierResult {
    Int32 Multiplier;
    Int64 Payout;  // the amount after the multiplication
};

// A win that is a multiple of the total bet.
struct MultipliedBetResult {
    Int64 TotalBetAmount;
    Int32 Multiplier;
    Int64 TotalPayout;
};

// The multipliers of the wild symbols in the reel window.
struct WeightedWindowMultiplierResult {
    Values<Int32> Multipliers;  // one for each reel with a wild, from the left
    Int32 TotalMultiplier;
    Int64 MultipliedTotalPayout;
};

struct SymbolTypeWeightedMultiplierResult {
    List<ReelWindowMappingInt32> MultiplierMap;
};

// A possible multiplier of free spins.
struct CrazyMultiplier : IWeighted {
    Int32 Multiplier;
};

// A multiplier that grows with each free spin.
struct SteppingMultiplier {
    Int32 StartAt;
    Int32 StepBy;
    Int32 Maximum;
    Int32 Last;
};

struct SimpleMultiplierEvaluation : Evaluation {
    Int32 Multiplier;
};

struct WeightedSimpleMultiplierEvaluation : Evaluation {
    List<WeightedUInt32> Multipliers;
};

struct SymbolTypeMultiplierBonus {
    Int32 SymbolCount;
    Int32 Multiplier;
};

struct SymbolTypeMultiplierEvaluation : Evaluation {
    Text SymbolType;
    List<SymbolTypeMultiplierBonus> Bonuses;
};

struct SymbolTypeWeightedMultiplierEvaluation : Evaluation {
    Text SymbolType;
    List<WeightedInt32> WeightedMultipliers;
};

struct WeightedWindowMultiplierEvaluation : Evaluation {
    List<WeightedUInt32> MultiplierPools;
    Text SymbolName;
};

struct PaylineMultiplierEvaluation : Evaluation {
    Flag IsTriggeredByReelReplacementResults;
    Text SymbolName;
    List<WeightedUInt32> Multipliers;
};

struct PaylineMappedMultiplierEvaluation : Evaluation {
    Text SymbolType;
    List<WeightedInt32> Multipliers;
};

struct CrazyMultiplierEvaluation : Evaluation {
    List<CrazyMultiplier> CrazyMultipliers;
};

struct WeightedMultipliedBetBonus : IWeighted {
    Int32 TotalBetMultiplier;
};

}  // namespace Slots::SpinModel
