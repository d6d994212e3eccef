/*
 * Lists the JSON fields of the ways to win, as pairs of a configuration and a result, except that
 * all-ways has no result record of its own.
 */
#include "game/spin_service/model/Wins.h"

#include "game/core/json/RecordType.h"

namespace Slots::SpinModel {

MODEL(PaylineEvaluation, (Evaluation), (Directions, Paylines, BarSymbolDetail));
// `Payline` stays in reel order while `PaylineSymbols` follows `Direction`: on five reels, a win
// from the right begins with the symbol of reel 4.
MODEL(PaylineResult, (),
      (SymbolCount, Payline, PaylineIndex, Payout, CompoundPayout, PaylineSymbols, Direction));
MODEL(AllWaysEvaluation, (Evaluation), (BetInterval));
MODEL(CascadingPaylineEvaluation, (Evaluation),
      (StackWildsOnClearedReels, Directions, Paylines, BarSymbolDetail));
MODEL(CascadingPaylineResult, (), (PaylineResults, SubsequentReelWindow, TotalPayout));
MODEL(ScatterEvaluation, (Evaluation), (SymbolTypes, Multiplier));
MODEL(ScatterResult, (), (SymbolName, SymbolType, SymbolCount, Payout, CompoundPayout));
MODEL(PaylineToWeightedPayoutEvaluation, (Evaluation),
      (TriggerSymbolType, RequiredSymbolCount, NumberOfPayoutTableLookups, WeightedPayoutTable,
       NumberOfNonPayingAmounts));
MODEL(PaylineToWeightedPayoutResult, (), (TriggerSymbolCount, Payouts, NonPayingAmounts));

}  // namespace Slots::SpinModel
