#pragma once

#include "game/spin_service/model/SpinModel.h"

// The genie's bonus. The player picks one of several hidden awards: a multiple of the bet, free spins, or a
// game of picks that climb a scale of multiples until one of them ends it.
namespace Slots::SpinModel {

struct GenieGatewayBonus;
struct GenieGatewayPickemLevel;
struct RandomChance;

struct GenieGatewayEvaluation : Evaluation {
    Int32 TriggerSymbolCount;
    Text TriggerSymbolType;
    Text MathModelIdToSpin;
    List<GenieGatewayBonus> BonusPool;
    List<GenieGatewayPickemLevel> PickemLevels;
    Int32 PickemCollectCount;
    Values<Int32> PickemPrizes;  // the scale, beginning with its first step
};

struct GenieGatewayBonus : IWeighted {
    Int32 Payout;  // a multiple of the bet
    Int32 FreeSpins;
    Flag PickemBonus;
};

struct GenieGatewayPickemLevel {
    std::shared_ptr<RandomChance> WinChance;
    Int32 Payout;
};

struct GeniePickemResult {
    Int64 TotalPayout;
    Int32 Multiplier;
    Int32 PrizeIndex;  // the step of the scale at which the picks end
};

struct GenieReelStopEvaluation : Evaluation {
    Int32 ReelIndex;
    Text SymbolName;
};

}  // namespace Slots::SpinModel
