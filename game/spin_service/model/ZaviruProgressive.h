#pragma once

#include "game/spin_service/model/SpinModel.h"

// Free spins in the rainforest, whose symbols win jackpots that refill at once.
namespace Slots::SpinModel {

struct Position2D;
struct WeightedReelWindowReplacementEvaluation;
struct ZaviruProgressiveSequence;

struct ZaviruProgressiveEvaluation : Evaluation {
    Text TriggerSymbolType;
    Int32 TriggerSymbolCount;
    Text MathModelIdToSpin;
    Int32 SpinsAwarded;
    List<ZaviruProgressiveSequence> SequencePool;
    std::shared_ptr<WeightedReelWindowReplacementEvaluation> SymbolReplacementTease;
    std::shared_ptr<WeightedReelWindowReplacementEvaluation> SymbolReplacementRetrigger;
    Values<Int32> JackpotMultipliers;  // of the bet; the first one is shown
    Values<std::string> JackpotSymbolNames;
    Text JackpotSuperSymbolName;
    std::shared_ptr<Position2D> JackpotEvaluationPosition;
};

struct ZaviruProgressiveSequence : IWeighted {
    Values<std::string> Sequence;
};

// The jackpots that a free spin won, by symbol name, and what they refill to.
struct ZaviruProgressiveResult {
    Int64 TotalPayout;
    Map<Int64> WinningJackpots;
    Map<Int64> NextWinningJackpots;
};

}  // namespace Slots::SpinModel
