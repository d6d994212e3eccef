#pragma once

#include "game/spin_service/model/SpinModel.h"

// Bonuses in which the player picks prizes until an empty one is found ("pick'em"), and the banker's prize,
// which needs no picks ("gimme").
namespace Slots::SpinModel {

struct PickemFirstPick;
struct PickemPrizePool;
struct WeightedPayout;

struct PickemBonusResult {
    // In the order of the picks; the first 0 ends the picking, and the rest is only shown.
    Values<Int64> Payouts;
    Int64 TotalPayout;
    Int64 CompoundPayout;
};

struct PickemEvaluation : Evaluation {
    Text TriggerSymbolType;
    Int32 TriggerCount;
    List<PickemFirstPick> FirstPickPool;
    List<PickemPrizePool> PrizePools;
};

struct PickemFirstPick : IWeighted {
    Int32 BasePayout;
};

struct PickemPrizePool : IWeighted {
    SpinModel::Values<Int32> Values;
};

struct GimmeResult {
    Int32 TriggerSymbolCount;
    Int64 Payout;
};

struct GimmeEvaluation : Evaluation {
    Text TriggerSymbolType;
    Map<std::vector<std::shared_ptr<WeightedPayout>>> WeightTables;
};

}  // namespace Slots::SpinModel
