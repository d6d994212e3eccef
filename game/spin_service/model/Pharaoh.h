/*
 * Declares the rules of the money symbols and the result that they lead to in one spin.
 */
#pragma once

#include "game/spin_service/model/SpinModel.h"

// Money symbols, and a symbol that collects their values.
namespace Slots::SpinModel {

struct RandomChance;
struct ReelWindowMappingUInt64;
struct WeightedUInt32;

struct PharaohEvaluation : Evaluation {
    Text MoneySymbolType;
    Int32 TriggerReelCount;
    Text CollectSymbolName;
    Text BonusMathModelId;
    List<WeightedUInt32> WeightedBaseMoneyValues;
    List<WeightedUInt32> WeightedBonusMoneyValues;
    Int32 MoneyMultiplier;
    // Null if absent, so check it before use.
    std::shared_ptr<RandomChance> CollectSymbolEndChance;
};

struct PharaohResult {
    List<ReelWindowMappingUInt64> MoneyMap;
    // Testing the optional itself is also true for a present `false`; read the value instead.
    Flag BonusTriggered;
    Flag Collect;
    Flag End;
    Int64 CollectPayout;
    Int64 PrizePool;
};

}  // namespace Slots::SpinModel
