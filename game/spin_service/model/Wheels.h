#pragma once

#include "game/spin_service/model/SpinModel.h"

namespace Slots::SpinModel {

struct AdvancingWheelDetails;
struct AdvancingWheelPrizeDetail;
struct AdvancingWheelPrizeEntry;
struct WeightedBonusTier;
struct WeightedPayout;
struct WeightedWeightedStringArray;

// A wheel that is spun once. Its wedges are in the order of `Payouts`.
struct VedozOvAzazovEvaluation : Evaluation {
    Text TriggerSymbolType;
    Int32 TriggerSymbolCount;
    List<WeightedPayout> Payouts;
};

struct VedozOvAzazovResult {
    Int32 PrizeIndex;
    Int64 TotalPayout;
};

// A series of wheels. Each is spun until its prizes are won.
struct AdvancingWheelBonusEvaluation : Evaluation {
    Int32 TriggerSymbolCount;
    Text TriggerSymbolType;
    List<AdvancingWheelDetails> WheelDetails;
};

struct AdvancingWheelDetails {
    List<WeightedWeightedStringArray> WeightedTrackTiers;
    // Keyed by the name of the prize in lower case.
    Map<std::shared_ptr<AdvancingWheelPrizeDetail>> PrizePool;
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
    // Indexed by wheel, then by spin.
    Values<std::vector<std::shared_ptr<AdvancingWheelPrizeEntry>>> AwardedPrizes;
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
    // Index of the bonus in its tier; the machine later replaces it by the position on its own wheel.
    Int32 RewardIndex;
};

}  // namespace Slots::SpinModel
