#pragma once

#include "game/spin_service/model/SpinModel.h"

// The wins of a spin on lines, on ways, in cascades and for scatters. `Payout` is a win before its
// multipliers, `CompoundPayout` the same win after them. A direction is "LeftToRight" or "RightToLeft".
namespace Slots::SpinModel {

struct BarSymbolDetail;
struct WeightedPayout;

// The row of a line on each reel, beginning with reel 0. It is absent if the line does not cross the reel.
using Payline = std::vector<Int32>;

// The fixed lines of a machine. Every bet contains their number.
struct PaylineEvaluation : Evaluation {
    Values<std::string> Directions;
    Values<Payline> Paylines;
    std::shared_ptr<SpinModel::BarSymbolDetail> BarSymbolDetail;
};

// A winning line, or a winning way of a machine without lines.
struct PaylineResult {
    Int32 SymbolCount;      // the number of winning reels, counted in the direction of the win
    Values<Int32> Payline;  // indexed by reel, even if the line is read from the right
    Int32 PaylineIndex;
    Int64 Payout;
    Int64 CompoundPayout;
    // In the direction of the win; symbols that are not part of the win are absent.
    Values<Text> PaylineSymbols;
    Text Direction;
};

// Marks a machine without lines, which pays on all ways: for each combination of matching symbols on
// neighbouring reels.
struct AllWaysEvaluation : Evaluation {
    Int32 BetInterval;
};

// The lines of a machine with cascades: winning symbols are replaced by new ones, until nothing wins any
// more.
struct CascadingPaylineEvaluation : Evaluation {
    Flag StackWildsOnClearedReels;
    Values<std::string> Directions;
    Values<Payline> Paylines;
    std::shared_ptr<SpinModel::BarSymbolDetail> BarSymbolDetail;
};

// A step of a cascade.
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

// A bonus that is triggered by symbols on a line, and pays amounts from a weighted table.
struct PaylineToWeightedPayoutEvaluation : Evaluation {
    Text TriggerSymbolType;
    Int32 RequiredSymbolCount;
    Int32 NumberOfPayoutTableLookups;
    List<WeightedPayout> WeightedPayoutTable;
    Int32 NumberOfNonPayingAmounts;
};

struct PaylineToWeightedPayoutResult {
    Int32 TriggerSymbolCount;
    Values<Int64> Payouts;           // the award is the sum of these payouts
    Values<Int64> NonPayingAmounts;  // shown in the remaining places, but never paid
};

}  // namespace Slots::SpinModel
