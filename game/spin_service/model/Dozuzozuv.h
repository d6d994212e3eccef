#pragma once

#include "game/spin_service/model/SpinModel.h"

// The elevator: an arrow on a stack of wilds takes the reels up a floor, into a bonus of growing reels.
namespace Slots::SpinModel {

struct DozuzozuvFloor;
struct RandomChance;
struct SpinResult;

struct DozuzozuvEvaluation : Evaluation {
    std::shared_ptr<RandomChance> ArrowChancePerWildStack;
    List<DozuzozuvFloor> Floors;  // beginning with the lowest floor
};

struct DozuzozuvFloor {
    Int32 WildMultiplier;
    Text ReelSetName;
    std::shared_ptr<RandomChance> ArrowChancePerWildStack;
};

struct DozuzozuvResult {
    Flag ArrowUp;
    List<SpinResult> DozuzozuvBonusSpins;
    Int64 TotalPayout;  // the payout of the bonus, which is part of the spin's total
};

}  // namespace Slots::SpinModel
