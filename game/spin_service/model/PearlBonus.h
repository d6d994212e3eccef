#pragma once

#include "game/spin_service/model/SpinModel.h"

// Pearls that give multipliers to the wilds of the window.
namespace Slots::SpinModel {

struct NullablePosition2D;
struct ReelWindowMappingInt32;
struct WeightedInt32;

struct PearlBonusEarlyEvaluation : Evaluation {
    Int32 ReplacementReelIndex;
    Text ReplacementSymbolName;
};

struct PearlBonusEvaluation : Evaluation {
    List<WeightedInt32> MultiplierWeights;
    Text MultipliedSymbolName;
    Int32 TriggerReelIndex;
};

struct PearlBonusResult {
    Int32 TotalMultiplier;
    List<ReelWindowMappingInt32> ReelWindowMultipliers;  // in the order in which they are shown
    std::shared_ptr<NullablePosition2D> CoveredMultipliedSymbolPosition;  // in free spins, shown before them
    Int32 CoveredSymbolMultiplier;
};

}  // namespace Slots::SpinModel
