#pragma once

#include "game/spin_service/model/SpinModel.h"

// Free spins of the rainforest machine. Their symbols win jackpots, which are refilled at once.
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
    Values<Int32> JackpotMultipliers;  // multiples of the bet; the first one is shown
    Values<std::string> JackpotSymbolNames;
    Text JackpotSuperSymbolName;
    std::shared_ptr<Position2D> JackpotEvaluationPosition;
};

struct ZaviruProgressiveSequence : IWeighted {
    Values<std::string> Sequence;
};

// The jackpots that a free spin has won, keyed by symbol name, and their amounts after the refill.
struct ZaviruProgressiveResult {
    Int64 TotalPayout;
    Map<Int64> WinningJackpots;
    Map<Int64> NextWinningJackpots;
};

}  // namespace Slots::SpinModel
