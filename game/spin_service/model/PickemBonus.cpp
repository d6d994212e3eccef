/*
 * Gives `MODEL` the bases and members of the pick and gimme records.
 */
#include "game/spin_service/model/PickemBonus.h"

#include "game/core/json/RecordType.h"

namespace Slots::SpinModel {

// With `Payouts` of 50, 20, 0 and 80, the picking ends at the 0.
MODEL(PickemBonusResult, (), (Payouts, TotalPayout, CompoundPayout));
MODEL(PickemEvaluation, (Evaluation), (TriggerSymbolType, TriggerCount, FirstPickPool, PrizePools));
MODEL(PickemFirstPick, (IWeighted), (BasePayout));
MODEL(PickemPrizePool, (IWeighted), (Values));
MODEL(GimmeResult, (), (TriggerSymbolCount, Payout));
MODEL(GimmeEvaluation, (Evaluation), (TriggerSymbolType, WeightTables));

}  // namespace Slots::SpinModel
