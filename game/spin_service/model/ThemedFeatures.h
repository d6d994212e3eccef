#pragma once

#include "game/spin_service/model/SpinModel.h"

// Reel features that were made for the theme of a single machine.
namespace Slots::SpinModel {

struct FreeSpinBonus;
struct WeightedInt32;
struct WeightedWeightedReelWindowReplacement;

// The strips of two extra reels that spin beside the normal ones.
struct SideReelTreasureEvaluation : Evaluation {
    Values<std::string> Symbols;
    Values<boost::json::value> Bonus;  // a symbol name, or an integer, which is a multiplier
};

// The result of the two extra reels. An absent multiplier counts as 2.
struct SideReelTreasureResult {
    Text Symbol;
    Int32 Multiplier;
    Flag SymbolBecomesWild;
};

// Free spins with wild multipliers, and respins that lock some reels.
struct FireAndIceEvaluation : Evaluation {
    Text MathModelIdToSpin;
    Text TriggerSymbolType;
    List<FreeSpinBonus> FreeSpinBonuses;
    List<FreeSpinBonus> FreeSpinRetriggers;
    List<WeightedInt32> WeightedWildMultipliers;
    Values<Int32> RespinTriggerReelIndexes;
    Text RespinReelSetName;
    Text RespinTriggerSymbolType;
};

// Free spins of a machine whose wilds carry multipliers (see `VovaZuvaCombinedWildsFeature`).
struct VovaZuvaEvaluation : Evaluation {
    Text TriggerSymbolType;
    List<FreeSpinBonus> FreeSpinBonuses;
    Int32 MaximumFreeSpins;
    Text MathModelIdToSpin;
    Int32 RetriggerSpins;
};

// The cells that the ice dragon reveals.
struct VezIzevodEvaluation : Evaluation {
    Text TriggerReelSetName;
    List<WeightedWeightedReelWindowReplacement> Pools;
};

}  // namespace Slots::SpinModel
