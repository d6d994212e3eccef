/*
 * Gives `MODEL` the bases and members of the records for the genie's bonus, both its rules and its
 * result.
 */
#include "game/spin_service/model/GenieGateway.h"

#include "game/core/json/RecordType.h"

namespace Slots::SpinModel {

MODEL(GenieGatewayEvaluation, (Evaluation),
      (TriggerSymbolCount, TriggerSymbolType, MathModelIdToSpin, BonusPool, PickemLevels, PickemCollectCount,
       PickemPrizes));
// The awards are optional values, so an entry can leave out those that it does not give.
MODEL(GenieGatewayBonus, (IWeighted), (Payout, FreeSpins, PickemBonus));
MODEL(GenieGatewayPickemLevel, (), (WinChance, Payout));
MODEL(GeniePickemResult, (), (TotalPayout, Multiplier, PrizeIndex));
MODEL(GenieReelStopEvaluation, (Evaluation), (ReelIndex, SymbolName));

}  // namespace Slots::SpinModel
