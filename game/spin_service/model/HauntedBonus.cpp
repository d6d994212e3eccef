/*
 * Gives `MODEL` the members of the haunted bonus records.
 */
#include "game/spin_service/model/HauntedBonus.h"

#include "game/core/json/RecordType.h"

namespace Slots::SpinModel {

MODEL(HauntedBonusEvaluation, (Evaluation),
      (TriggerSymbolType, TriggerSymbolCount, FreeSpinsPickPool, FreeSpins, TransformSymbolName,
       TransformingSymbolsPickPool, TransformingSymbols, MathModelIdToSpin));
// The index has a meaning only together with the pool of the evaluation.
MODEL(HauntedBonusResult, (), (SymbolReplacementIndex));

}  // namespace Slots::SpinModel
