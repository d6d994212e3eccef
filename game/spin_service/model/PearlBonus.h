#pragma once

#include "game/spin_service/model/SpinModel.h"

// The pearl bonus: pearls give multipliers to the wild symbols in the reel window.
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
    // Only in free spins; shown before the others.
    std::shared_ptr<NullablePosition2D> CoveredMultipliedSymbolPosition;
    Int32 CoveredSymbolMultiplier;
};

}  // namespace Slots::SpinModel
