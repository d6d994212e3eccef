#pragma once

#include "game/spin_service/model/SpinModel.h"

namespace Slots::SpinModel {

struct SpinResult;

// A bonus with a wild symbol that moves across the reels from spin to spin. The machine also has free spins.
struct WalkingWildBonusEvaluation : Evaluation {
    Text FreeSpinTriggerSymbolType;
    Int32 FreeSpinTriggerSymbolCount;
    Int32 MaxFreeSpins;
    Text BonusMathModelName;
    Text FreeSpinMathModelName;
    Text WildSymbolName;
};

// The spins of the bonus and the free spins, in the order of play. An absent list means that its bonus was
// not triggered.
struct WalkingWildBonusResult {
    List<SpinResult> BonusSpins;
    Int64 BonusPayout;
    List<SpinResult> FreeSpins;
    Int64 FreeSpinPayout;
    Int64 TotalPayout;
};

struct EmberRunEvaluation : Evaluation {
    Text SymbolType;
    Int32 TriggerCount;
};

struct EmberRunResult {
    Int32 TriggerSymbolCount;
    Int32 ObservedSymbolCount;
};

}  // namespace Slots::SpinModel
