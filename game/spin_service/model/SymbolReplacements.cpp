/*
 * Lists, for the JSON layer, the base and fields of the records that replace or copy symbols in
 * the reel window.
 */
#include "game/spin_service/model/SymbolReplacements.h"

#include "game/core/json/RecordType.h"

namespace Slots::SpinModel {

MODEL(ReelWindowReplacementResult, (), (Replacements));
MODEL(WeightedSubstitutionResult, (), (SymbolReplacementMap));
MODEL(ReplaceSymbolsEvaluation, (Evaluation), (SymbolsToReplace, SymbolNameToReplaceWith));
MODEL(MysterySymbolEvaluation, (Evaluation), (ReplaceSymbolName, WeightedReplacementPool));
MODEL(WeightedReelWindowReplacement, (IWeighted), (Replacements));
MODEL(WeightedReelWindowReplacementEvaluation, (Evaluation), (TriggerChance, ReplacementPool));
// Weights exist at two levels: this entry has one, and so does each window in `Value`.
MODEL(WeightedWeightedReelWindowReplacement, (IWeighted), (Value));
MODEL(CopyReelWindowsEvaluation, (Evaluation), (SourceReelIndex, DestinationReelIndices));

}  // namespace Slots::SpinModel
