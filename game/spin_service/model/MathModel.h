#pragma once

#include "game/spin_service/model/SpinModel.h"

namespace Slots::SpinModel {

struct SymbolDetail;
struct WeightedReelSet;

// Defines how a machine plays: its reels, its symbols, and the rules that the service applies to each spin. A
// machine has several math models, such as one for the base game and one for its free spins. Every spin names
// the one that it used.
struct MathModel {
    Text Id;  // "HarbourLights.FreeSpins.1"
    Float StochasticRtp;
    Int32 Ante;
    Float RtpAdjustment;
    Float DeterministicRtp;
    Int32 RtpTestDefaultBetAmount;
    List<Evaluation> EarlyEvaluations;
    List<Evaluation> Evaluations;  // the game looks up the rules of its features and bonuses here
    List<Evaluation> LateEvaluations;
    Values<Int32> ReelWindowHeights;  // the number of visible rows of each reel
    List<WeightedReelSet> ReelSets;   // the first set is shown before the first spin
    Map<std::shared_ptr<SymbolDetail>> SymbolDetails;
    // The choice that the player may get; null if there is none.
    std::shared_ptr<Evaluation> ChoiceEvaluation;
};

// A named set of reel strips; a spin's stops are positions on them.
struct WeightedReelSet : IWeighted {
    Text Name;
    // The symbol names of each reel; the last is followed by the first.
    Values<std::vector<std::string>> ReelStrips;
    Values<std::vector<Int32>> ReelStripWeights;
};

struct SymbolDetail {
    Text SymbolType;  // "default" for an ordinary symbol
    Int32 Multiplier;
    Map<Int32> SymbolCountValues;  // payouts, keyed by the number of symbols
};

// The payouts for a mixture of bar symbols.
struct BarSymbolDetail : Evaluation {
    Values<std::string> SymbolNames;
    Map<Int32> SymbolCountValues;
};

}  // namespace Slots::SpinModel
