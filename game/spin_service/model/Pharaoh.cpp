/*
 * Gives `MODEL` the bases and members of the money symbol records.
 */
#include "game/spin_service/model/Pharaoh.h"

#include "game/core/json/RecordType.h"

namespace Slots::SpinModel {

MODEL(PharaohEvaluation, (Evaluation),
      (MoneySymbolType, TriggerReelCount, CollectSymbolName, BonusMathModelId, WeightedBaseMoneyValues,
       WeightedBonusMoneyValues, MoneyMultiplier, CollectSymbolEndChance));
// `MoneyMap` ties amounts to cells, while `CollectPayout` and `PrizePool` are single amounts.
MODEL(PharaohResult, (), (MoneyMap, BonusTriggered, Collect, End, CollectPayout, PrizePool));

}  // namespace Slots::SpinModel
