#pragma once

#include "game/spin_service/model/SpinModel.h"

// The bonus of the frozen hoard: watermarks on symbols are collected during free spins, and fill a tracker
// with several tiers.
namespace Slots::SpinModel {

struct PickemPrizePool;
struct VuzezezoDaVavBonus;

struct VuzezezoDaVavEvaluation : Evaluation {
    Text TriggerSymbolType;
    Int32 TriggerSymbolCount;
    Text MathModelIdToSpin;
    Int32 FreeSpinsAwarded;
    Text TransformSymbol;
    List<PickemPrizePool> WatermarkPool;
    List<VuzezezoDaVavBonus> WatermarkBonuses;  // the tiers, beginning with the lowest
};

struct VuzezezoDaVavBonus {
    Int32 RequiredObservedWatermarks;
    Int32 AdditionalFreeSpins;
    Text SymbolToTransform;
};

struct VuzezezoDaVavResult {
    Int32 WatermarkCount;       // in this free spin
    Int32 TotalWatermarkCount;  // in all free spins so far, including this one
};

}  // namespace Slots::SpinModel
