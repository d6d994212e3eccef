#pragma once

#include "game/spin_service/model/SpinModel.h"

namespace Slots::SpinModel {

struct AdvancingWheelDetails;
struct AdvancingWheelPrizeDetail;
struct AdvancingWheelPrizeEntry;
struct WeightedBonusTier;
struct WeightedPayout;
struct WeightedWeightedStringArray;

// A wheel that is spun once. Its wedges stand in the order of `Payouts`.
struct VedozOvAzazovEvaluation : Evaluation {
    Text TriggerSymbolType;
    Int32 TriggerSymbolCount;
    List<WeightedPayout> Payouts;
};

struct VedozOvAzazovResult {
    Int32 PrizeIndex;
    Int64 TotalPayout;
};

// A row of wheels, each spun until its prizes are won.
struct AdvancingWheelBonusEvaluation : Evaluation {
    Int32 TriggerSymbolCount;
    Text TriggerSymbolType;
    List<AdvancingWheelDetails> WheelDetails;
};

struct AdvancingWheelDetails {
    List<WeightedWeightedStringArray> WeightedTrackTiers;
    Map<std::shared_ptr<AdvancingWheelPrizeDetail>> PrizePool;  // by the prize's name in small letters
    Values<std::string> WheelDefinition;  // the prize names around the wheel: "SMALL", "ADVANCE", ...
};

struct AdvancingWheelPrizeDetail {
    Text PrizeType;
    List<IWeighted> WeightedPrizes;
};

struct AdvancingWheelBonusResult {
    Int64 TotalPayout;
    Int64 TotalBasePayout;
    Int32 TotalMultiplier;
    Values<std::vector<std::shared_ptr<AdvancingWheelPrizeEntry>>> AwardedPrizes;  // by wheel, then by spin
};

struct AdvancingWheelPrizeEntry {
    Text PrizeName;
    Text PrizeType;  // "payout", "multiplier", "advance" or "collect"
    Int64 Value;     // coins, or the multiplier
};

struct AdvancingWheelConfiguration {
    Int32 TierIndex;
    Int32 SequenceIndex;
};

// A wheel whose prizes depend on the bet.
struct WeightedTieredBonusEvaluation : Evaluation {
    Text TriggerSymbolType;
    Int32 SymbolCount;
    List<WeightedBonusTier> BonusTiers;
};

struct WeightedBonusTier {
    Int32 MinimumTotalBet;
    List<IWeighted> Bonuses;
};

struct WeightedTieredBonusResult {
    Int32 TierIndex;
    Int32 RewardIndex;  // into the tier's bonuses, until the machine makes it the place on its own wheel
};

}  // namespace Slots::SpinModel
