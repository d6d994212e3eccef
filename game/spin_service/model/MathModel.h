#pragma once

#include "game/spin_service/model/SpinModel.h"

namespace Slots::SpinModel {

struct SymbolDetail;
struct WeightedReelSet;

// How a machine plays: its reels, its symbols, and what the service evaluates on each spin. A machine has
// several, such as one for the base game and one for its free spins; every spin names its own.
struct MathModel {
    Text Id;  // "HarbourLights.FreeSpins.1"
    Float StochasticRtp;
    Int32 Ante;
    Float RtpAdjustment;
    Float DeterministicRtp;
    Int32 RtpTestDefaultBetAmount;
    List<Evaluation> EarlyEvaluations;
    List<Evaluation> Evaluations;  // where the game finds what describes a feature or bonus
    List<Evaluation> LateEvaluations;
    Values<Int32> ReelWindowHeights;  // visible rows by reel
    List<WeightedReelSet> ReelSets;   // the first is on show before a spin
    Map<std::shared_ptr<SymbolDetail>> SymbolDetails;
    std::shared_ptr<Evaluation> ChoiceEvaluation;  // what the player may choose from, if anything
};

// A named set of reel strips; a spin's stops are positions on them.
struct WeightedReelSet : IWeighted {
    Text Name;
    Values<std::vector<std::string>> ReelStrips;  // symbol names by reel, in a circle
    Values<std::vector<Int32>> ReelStripWeights;
};

struct SymbolDetail {
    Text SymbolType;  // "default" for an ordinary symbol
    Int32 Multiplier;
    Map<Int32> SymbolCountValues;  // what so many of them pay
};

// What a mixture of bar symbols pays.
struct BarSymbolDetail : Evaluation {
    Values<std::string> SymbolNames;
    Map<Int32> SymbolCountValues;
};

}  // namespace Slots::SpinModel
