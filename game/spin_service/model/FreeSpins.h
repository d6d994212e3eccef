#pragma once

#include "game/spin_service/model/SpinModel.h"

namespace Slots::SpinModel {

struct CrazyMultiplier;
struct FreeSpinBonus;
struct FreeSpinBonusCascade;
struct RandomChance;
struct SpinResult;
struct SteppingMultiplier;

// Free spins. The service decides all of them when they are won. On a result that is itself a free spin, this
// describes a retrigger if `Retrigger` is set.
struct FreeSpinBonusResult {
    Text SymbolType;
    Int32 SymbolCount;
    Int32 CascadeCount;
    Int32 Multiplier;
    Int64 TotalPayout;
    Int32 BonusIndex;              // index of the award in the machine's pool of awards
    List<SpinResult> SpinResults;  // in the order of play, including those added by retriggers
    Flag Retrigger;
    Int32 SpinsAwarded;  // the number won at first, or added by the retrigger
};

// Defines how a machine awards free spins, and the math model with which they are played. In the math model
// of the free spins themselves it defines their retriggers.
struct FreeSpinsEvaluation : Evaluation {
    Text MathModelIdToSpin;
    Text TriggerSymbolType;
    List<FreeSpinBonus> FreeSpinBonuses;
    List<CrazyMultiplier> CrazyMultipliers;
    std::shared_ptr<SpinModel::SteppingMultiplier> SteppingMultiplier;
};

// The award for `SymbolCount` trigger symbols.
struct FreeSpinBonus {
    Int32 SymbolCount;
    Int32 SpinsAwarded;
    Int32 Multiplier;
};

// Free spins that are triggered by cascades (see `CascadingPaylineEvaluation`).
struct FreeSpinsCascadeEvaluation : Evaluation {
    Text MathModelIdToSpin;
    List<FreeSpinBonusCascade> Bonuses;
};

struct FreeSpinBonusCascade {
    Int32 Cascades;
    Int32 SpinsAwarded;
};

struct FreeSpinsRampingMultiplierEvaluation : Evaluation {
    Text MathModelIdToSpin;
    Text TriggerSymbolType;
    Int32 TriggerSymbolCount;
    Int32 SpinsAwarded;
    std::shared_ptr<RandomChance> RetriggerChance;
    Int32 RetriggerSpinsAwarded;
};

// Free spins as a prize of the tiered wheel.
struct WeightedFreeSpinBonusWithRetrigger : IWeighted {
    Int32 SpinCount;
    Text MathModelIdToSpin;
    Int32 RetriggerSymbolCount;
    Int32 RetriggerSpinCount;
};

// The stops that a test spin forces on its free spins, with one list for each of them.
struct FreeSpinsConfiguration {
    Text ReelSetName;
    Values<std::vector<Int32>> FirstStops;
    Values<std::vector<Int32>> LastStops;
};

}  // namespace Slots::SpinModel
