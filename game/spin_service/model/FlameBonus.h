#pragma once

#include "game/spin_service/model/SpinModel.h"

// The flame bonus: marks on the reels light cells of a grid. Flame spins light and melt more cells, and at
// the end each cell pays.
namespace Slots::SpinModel {

struct FlameBonusIterationResult;
struct Position2D;
struct RandomChance;
struct WeightedUInt32;

struct FlameBonusEvaluation : Evaluation {
    std::shared_ptr<RandomChance> FlameMarkChance;
    List<WeightedUInt32> WeightedFixedPay;
    std::shared_ptr<RandomChance> FlameChance;
    Int32 FlameMarkTriggerCount;
    Int32 FlameBonusSpins;
};

// The payouts of the cells, column by column.
using CellPays = std::vector<std::vector<Int64>>;

struct FlameBonusResult {
    List<Position2D> FlameMarkPositions;
    // The flame spins; absent if the bonus was not triggered.
    List<FlameBonusIterationResult> BonusIterations;
    std::optional<CellPays> ReelWindowPayoutsInitial;
    std::optional<CellPays> ReelWindowPayoutsFinal;
    List<Position2D> FlamePositionsFinal;
    Int64 TotalPayout;
};

struct FlameBonusIterationResult {
    List<Position2D> FlamePositions;
    List<Position2D> MeltPositions;
    std::optional<CellPays> ReelWindowPays;
};

struct FlameBonusConfiguration {
    List<Position2D> FlameMarkPositions;
    Values<std::vector<std::shared_ptr<Position2D>>> BonusFlamePositions;  // indexed by flame spin
};

}  // namespace Slots::SpinModel
