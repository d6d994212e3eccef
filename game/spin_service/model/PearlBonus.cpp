/*
 * Gives `MODEL` the bases and members of the pearl bonus records.
 */
#include "game/spin_service/model/PearlBonus.h"

#include "game/core/json/RecordType.h"

namespace Slots::SpinModel {

MODEL(PearlBonusEarlyEvaluation, (Evaluation), (ReplacementReelIndex, ReplacementSymbolName));
MODEL(PearlBonusEvaluation, (Evaluation), (MultiplierWeights, MultipliedSymbolName, TriggerReelIndex));
// The covered position can be missing as a null pointer, or its coordinates can be absent.
MODEL(PearlBonusResult, (),
      (TotalMultiplier, ReelWindowMultipliers, CoveredMultipliedSymbolPosition, CoveredSymbolMultiplier));

}  // namespace Slots::SpinModel
