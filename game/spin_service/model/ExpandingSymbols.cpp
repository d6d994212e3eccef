/*
 * Registers the records of expanding, stacked and stamped symbols for JSON, each with its base
 * types and its own members.
 */
#include "game/spin_service/model/ExpandingSymbols.h"

#include "game/core/json/RecordType.h"

namespace Slots::SpinModel {

MODEL(ExpandingSymbolResult, (), (PaylineResult, ExpandingSymbolPosition, Payout));
MODEL(ExpandingSymbolEvaluation, (Evaluation), (TriggeringChance, WeightedReelSelection));
MODEL(ExpandingWildEvaluation, (Evaluation), (Reels));
MODEL(ExpandingStackingWildBonusEvaluation, (Evaluation),
      (MathModelIdToSpin, TriggerSymbolType, FreeSpinBonuses));
MODEL(StackedReelEvaluation, (Evaluation), (StackedSymbolName, StackedReels));
MODEL(StackedReelResult, (), (SymbolName, StackedReels));
// Only Stamps is listed, because whatever IWeighted declares belongs to the base. The evaluations
// below treat Evaluation in the same way.
MODEL(SymbolStamp, (IWeighted), (Stamps));
MODEL(StampingSymbolsEvaluation, (Evaluation), (SymbolName, ReelSetName, NudgeOnFirstReel, WeightedStamps));
MODEL(StampingSymbolsResult, (), (StampSymbol, StampedReels));

}  // namespace Slots::SpinModel
