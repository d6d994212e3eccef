/*
 * Lists the JSON fields of three wheel bonuses, from the configuration with its nested tiers and
 * prizes to the result that names what was won.
 */
#include "game/spin_service/model/Wheels.h"

#include "game/core/json/RecordType.h"

namespace Slots::SpinModel {

MODEL(VedozOvAzazovEvaluation, (Evaluation), (TriggerSymbolType, TriggerSymbolCount, Payouts));
MODEL(VedozOvAzazovResult, (), (PrizeIndex, TotalPayout));
MODEL(AdvancingWheelBonusEvaluation, (Evaluation), (TriggerSymbolCount, TriggerSymbolType, WheelDetails));
// The names in `WheelDefinition` need lower case to serve as keys of `PrizePool`: "SMALL" on the
// wheel is "small" there.
MODEL(AdvancingWheelDetails, (), (WeightedTrackTiers, PrizePool, WheelDefinition));
MODEL(AdvancingWheelPrizeDetail, (), (PrizeType, WeightedPrizes));
MODEL(AdvancingWheelBonusResult, (), (TotalPayout, TotalBasePayout, TotalMultiplier, AwardedPrizes));
MODEL(AdvancingWheelPrizeEntry, (), (PrizeName, PrizeType, Value));
MODEL(AdvancingWheelConfiguration, (), (TierIndex, SequenceIndex));
MODEL(WeightedTieredBonusEvaluation, (Evaluation), (TriggerSymbolType, SymbolCount, BonusTiers));
MODEL(WeightedBonusTier, (), (MinimumTotalBet, Bonuses));
MODEL(WeightedTieredBonusResult, (), (TierIndex, RewardIndex));

}  // namespace Slots::SpinModel
