/*
 * Gives `MODEL` the bases and members of a math model and its parts.
 */
#include "game/spin_service/model/MathModel.h"

#include "game/core/json/RecordType.h"

namespace Slots::SpinModel {

// The three lists hold pointers to `Evaluation`, so the members of a rule can be reached only
// through its derived type.
MODEL(MathModel, (),
      (Id, StochasticRtp, Ante, RtpAdjustment, DeterministicRtp, RtpTestDefaultBetAmount, EarlyEvaluations,
       Evaluations, LateEvaluations, ReelWindowHeights, ReelSets, SymbolDetails, ChoiceEvaluation));
MODEL(WeightedReelSet, (IWeighted), (Name, ReelStrips, ReelStripWeights));
MODEL(SymbolDetail, (), (SymbolType, Multiplier, SymbolCountValues));
MODEL(BarSymbolDetail, (Evaluation), (SymbolNames, SymbolCountValues));

}  // namespace Slots::SpinModel
