/*
 * Gives `MODEL` the base and the members of each record for free spins that begin with a pick.
 */
#include "game/spin_service/model/FreeSpinChoices.h"

#include "game/core/json/RecordType.h"

namespace Slots::SpinModel {

MODEL(FreeSpinPickEvaluation, (Evaluation),
      (MathModelIdToSpin, SymbolType, TriggerCount, FreeSpinPickBonuses, SteppingMultiplier));
// `Weight` is not listed because it belongs to the base, `IWeighted`.
MODEL(FreeSpinPickBonus, (IWeighted), (SpinsAwarded, Multiplier));
MODEL(ChoiceInitiationEvaluation, (Evaluation), (TriggerSymbolType, TriggerSymbolCount));
// `Choices` holds `FreeSpinBonus` records here, but `FreeSpinSymbolReplacementChoice` records in
// the next evaluation.
MODEL(FreeSpinChoiceEvaluation, (Evaluation), (RetriggerSymbolType, Choices, MathModelIdToSpin));
MODEL(FreeSpinSymbolReplacementChoiceEvaluation, (Evaluation),
      (MathModelIdToSpin, SymbolToReplace, Choices, BaseReelSetName, FeatureReelSetName));
MODEL(FreeSpinSymbolReplacementChoice, (), (SpinsAwarded, Symbol, BaseReelWeight, FeatureReelWeight));

}  // namespace Slots::SpinModel
