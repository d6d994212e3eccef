#pragma once

#include "game/spin_service/model/SpinModel.h"

namespace Slots::SpinModel {

struct CrazyMultiplier;
struct FreeSpinBonus;
struct FreeSpinBonusCascade;
struct RandomChance;
struct SpinResult;
struct SteppingMultiplier;

// Free spins, all decided when they are won. On one of the free spins themselves it stands for a retrigger,
// if `Retrigger` says so.
struct FreeSpinBonusResult {
    Text SymbolType;
    Int32 SymbolCount;
    Int32 CascadeCount;
    Int32 Multiplier;
    Int64 TotalPayout;
    Int32 BonusIndex;              // the entry of the machine's pool of awards that was won
    List<SpinResult> SpinResults;  // in the order of play, with those that retriggers add
    Flag Retrigger;
    Int32 SpinsAwarded;  // at first, or added by the retrigger
};

// How a machine awards free spins, and with which math model they are played. In the model of the free spins
// themselves it describes their retriggers.
struct FreeSpinsEvaluation : Evaluation {
    Text MathModelIdToSpin;
    Text TriggerSymbolType;
    List<FreeSpinBonus> FreeSpinBonuses;
    List<CrazyMultiplier> CrazyMultipliers;
    std::shared_ptr<SpinModel::SteppingMultiplier> SteppingMultiplier;
};

// The award for so many trigger symbols.
struct FreeSpinBonus {
    Int32 SymbolCount;
    Int32 SpinsAwarded;
    Int32 Multiplier;
};

// Free spins that cascades trigger.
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

// The stops that a test spin forces for its free spins, a list for each.
struct FreeSpinsConfiguration {
    Text ReelSetName;
    Values<std::vector<Int32>> FirstStops;
    Values<std::vector<Int32>> LastStops;
};

}  // namespace Slots::SpinModel
