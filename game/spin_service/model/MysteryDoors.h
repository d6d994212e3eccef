#pragma once

#include "game/spin_service/model/SpinModel.h"

// A bonus with doors that lead either to free spins or to picks on several levels.
namespace Slots::SpinModel {

struct MysteryDoorPickResultPrize;
struct MysteryDoorPickemPick;
struct WeightedIdentifier;

struct MysteryDoorBonusEvaluation : Evaluation {
    Int32 TriggerSymbolCount;
    Text TriggerSymbolType;
    List<WeightedIdentifier> BonusTypeWeights;  // "FREESPINS" and "PICKEM"
    Int32 FreeSpinCount;
    Text MathModelIdToSpin;
    Values<std::vector<std::shared_ptr<MysteryDoorPickemPick>>> PickemLevels;
};

// Defines `Count` prizes of a level, as multiples of the bet: either a fixed one, or a random one from
// `PrizeMin` up to but excluding `PrizeMax`.
struct MysteryDoorPickemPick {
    Int32 PrizeMin;
    Int32 PrizeMax;
    Int32 PrizeAbsolute;
    Text PrizeType;
    Int32 Count;
};

struct MysteryDoorPickResult {
    // Indexed by level, then in the order of the picks.
    Values<std::vector<std::shared_ptr<MysteryDoorPickResultPrize>>> PickLevelResults;
    Int64 TotalPayout;
};

struct MysteryDoorPickResultPrize {
    Int64 Payout;
    Text PrizeType;  // "PRIZE", "COLLECT" (go on to the next level), "WIN", or "STOP" (the bonus ends)
};

struct MysteryDoorConfiguration {
    Text BonusType;
    Values<std::vector<Text>> PickemSelectConfiguration;
};

}  // namespace Slots::SpinModel
