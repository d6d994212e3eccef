#pragma once

#include "game/spin_service/model/SpinModel.h"

// Doors that lead either to free spins or to picks on several levels.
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

// `Count` prizes of a level, as multiples of the bet: a fixed one, or any from `PrizeMin` to below
// `PrizeMax`.
struct MysteryDoorPickemPick {
    Int32 PrizeMin;
    Int32 PrizeMax;
    Int32 PrizeAbsolute;
    Text PrizeType;
    Int32 Count;
};

struct MysteryDoorPickResult {
    // By level, in the order of the picks.
    Values<std::vector<std::shared_ptr<MysteryDoorPickResultPrize>>> PickLevelResults;
    Int64 TotalPayout;
};

struct MysteryDoorPickResultPrize {
    Int64 Payout;
    Text PrizeType;  // "PRIZE", "COLLECT": on to the next level, "WIN" and "STOP": the end
};

struct MysteryDoorConfiguration {
    Text BonusType;
    Values<std::vector<Text>> PickemSelectConfiguration;
};

}  // namespace Slots::SpinModel
