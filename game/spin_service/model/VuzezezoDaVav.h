#pragma once

#include "game/spin_service/model/SpinModel.h"

// The frozen hoard: watermarks, collected in the free spins, fill a tracker of tiers.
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
    List<VuzezezoDaVavBonus> WatermarkBonuses;  // the tiers, from the lowest
};

struct VuzezezoDaVavBonus {
    Int32 RequiredObservedWatermarks;
    Int32 AdditionalFreeSpins;
    Text SymbolToTransform;
};

struct VuzezezoDaVavResult {
    Int32 WatermarkCount;       // of this free spin
    Int32 TotalWatermarkCount;  // of all so far, this one included
};

}  // namespace Slots::SpinModel
