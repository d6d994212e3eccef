/*
 * Lists the JSON fields of the jackpot free spins: the configuration, the weighted sequences in
 * its `SequencePool`, and the result with the jackpots before and after the refill.
 */
#include "game/spin_service/model/ZaviruProgressive.h"

#include "game/core/json/RecordType.h"

namespace Slots::SpinModel {

MODEL(ZaviruProgressiveEvaluation, (Evaluation),
      (TriggerSymbolType, TriggerSymbolCount, MathModelIdToSpin, SpinsAwarded, SequencePool,
       SymbolReplacementTease, SymbolReplacementRetrigger, JackpotMultipliers, JackpotSymbolNames,
       JackpotSuperSymbolName, JackpotEvaluationPosition));
MODEL(ZaviruProgressiveSequence, (IWeighted), (Sequence));
MODEL(ZaviruProgressiveResult, (), (TotalPayout, WinningJackpots, NextWinningJackpots));

}  // namespace Slots::SpinModel
