#pragma once

#include "game/spin_service/model/SpinModel.h"

// Prizes that are picked until one is nothing, and the banker's single offer.
namespace Slots::SpinModel {

struct PickemFirstPick;
struct PickemPrizePool;
struct WeightedPayout;

struct PickemBonusResult {
    Values<Int64> Payouts;  // in the order of the picks; the first 0 ends them, the rest is shown afterwards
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
