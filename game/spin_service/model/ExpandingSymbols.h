/*
 * Separates the rules of a feature from its outcome: types derived from Evaluation hold settings
 * of the math model, and the Result types hold what a spin produced.
 */
#pragma once

#include "game/spin_service/model/SpinModel.h"

// Symbols that grow, fill whole reels or are stamped onto them.
namespace Slots::SpinModel {

struct FreeSpinBonus;
struct PaylineResult;
struct Position2D;
struct RandomChance;
struct WeightedInt32;

struct ExpandingSymbolResult {
    // The type has to be qualified, because the field has the same name and would otherwise hide
    // it.
    List<SpinModel::PaylineResult> PaylineResult;  // the wins of the expanded symbol
    std::shared_ptr<Position2D> ExpandingSymbolPosition;
    Int64 Payout;
};

struct ExpandingSymbolEvaluation : Evaluation {
    std::shared_ptr<RandomChance> TriggeringChance;
    List<WeightedInt32> WeightedReelSelection;
};

struct ExpandingWildEvaluation : Evaluation {
    Values<Int32> Reels;
};

struct ExpandingStackingWildBonusEvaluation : Evaluation {
    // Refers to a math model by its id, so the model itself has to be looked up separately.
    Text MathModelIdToSpin;
    Text TriggerSymbolType;
    List<FreeSpinBonus> FreeSpinBonuses;
};

struct StackedReelEvaluation : Evaluation {
    Text StackedSymbolName;
    Values<Int32> StackedReels;
};

struct StackedReelResult {
    Text SymbolName;
    Values<Int32> StackedReels;
};

struct SymbolStamp : IWeighted {
    Values<Int32> Stamps;
};

struct StampingSymbolsEvaluation : Evaluation {
    Text SymbolName;
    Text ReelSetName;
    Flag NudgeOnFirstReel;
    // Each stamp brings its own weight through IWeighted.
    List<SymbolStamp> WeightedStamps;
};

struct StampingSymbolsResult {
    Text StampSymbol;
    Values<Int32> StampedReels;
};

}  // namespace Slots::SpinModel
