#pragma once

#include "game/spin_service/model/SpinModel.h"

// What a spin pays on lines, on ways, in cascades and for scatters. A `Payout` is a win before its
// multipliers, a `CompoundPayout` the same win after them. A direction is "LeftToRight" or "RightToLeft".
namespace Slots::SpinModel {

struct BarSymbolDetail;
struct WeightedPayout;

// A line's row on each reel, reel 0 first; absent where the line doesn't cross the reel.
using Payline = std::vector<Int32>;

// The fixed lines of a machine. Their number is sent with every bet.
struct PaylineEvaluation : Evaluation {
    Values<std::string> Directions;
    Values<Payline> Paylines;
    std::shared_ptr<SpinModel::BarSymbolDetail> BarSymbolDetail;
};

// One winning line, or one winning way of a machine without lines.
struct PaylineResult {
    Int32 SymbolCount;      // the first so many reels in reading direction win
    Values<Int32> Payline;  // by reel, also for a line that is read from the right
    Int32 PaylineIndex;
    Int64 Payout;
    Int64 CompoundPayout;
    Values<Text> PaylineSymbols;  // in reading direction; an absent one takes no part in the win
    Text Direction;
};

// Marks a machine that pays on all ways.
struct AllWaysEvaluation : Evaluation {
    Int32 BetInterval;
};

// The lines of a machine whose winning symbols give way to new ones, until nothing wins any more.
struct CascadingPaylineEvaluation : Evaluation {
    Flag StackWildsOnClearedReels;
    Values<std::string> Directions;
    Values<Payline> Paylines;
    std::shared_ptr<SpinModel::BarSymbolDetail> BarSymbolDetail;
};

// One step of a cascade.
struct CascadingPaylineResult {
    List<PaylineResult> PaylineResults;
    Values<std::vector<Text>> SubsequentReelWindow;  // the symbols of each reel after this step
    Int64 TotalPayout;
};

struct ScatterEvaluation : Evaluation {
    Values<std::string> SymbolTypes;
    Int32 Multiplier;
};

struct ScatterResult {
    Text SymbolName;
    Text SymbolType;
    Int32 SymbolCount;
    Int64 Payout;
    Int64 CompoundPayout;
};

// A bonus that symbols on a line start, and that pays amounts from a weighted table.
struct PaylineToWeightedPayoutEvaluation : Evaluation {
    Text TriggerSymbolType;
    Int32 RequiredSymbolCount;
    Int32 NumberOfPayoutTableLookups;
    List<WeightedPayout> WeightedPayoutTable;
    Int32 NumberOfNonPayingAmounts;
};

struct PaylineToWeightedPayoutResult {
    Int32 TriggerSymbolCount;
    Values<Int64> Payouts;           // the award is their sum
    Values<Int64> NonPayingAmounts;  // shown on the places that are left, never paid
};

}  // namespace Slots::SpinModel
