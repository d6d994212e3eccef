#pragma once

#include "game/spin_service/model/SpinModel.h"

// The bonus of the tiger boss: the player accepts an offer, or declines it for another pick.
namespace Slots::SpinModel {

struct WeightedUInt32;
struct WeightedUInt64;

struct RuvezIvuvChoiceEvaluation : Evaluation {
    Text FreeSpinMathModelId;
    Int32 SpinsAwarded;
    Int32 PickChances;
    Values<std::vector<std::shared_ptr<WeightedUInt64>>> PickPrizeTables;
    List<WeightedUInt32> PickMultipliers;
};

struct RuvezIvuvContinueState {
    Flag FirstChoice;
    Int64 CurrentOffer;
    Int32 PickAttempt;
};

struct RuvezIvuvPickResult {
    Int32 PickAttempt;
    Values<Int64> PrizeValues;
    Int32 MultiplierValue;
    Int64 CurrentOffer;
    Int64 TotalPayout;
};

}  // namespace Slots::SpinModel
