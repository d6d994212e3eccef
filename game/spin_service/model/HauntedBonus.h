#pragma once

#include "game/spin_service/model/SpinModel.h"

// The haunted bonus: a pick reveals a number of free spins, and the symbols that become wild in them.
namespace Slots::SpinModel {

struct WeightedString;
struct WeightedUInt32;

struct HauntedBonusEvaluation : Evaluation {
    Text TriggerSymbolType;
    Int32 TriggerSymbolCount;
    List<WeightedUInt32> FreeSpinsPickPool;
    Int32 FreeSpins;
    Text TransformSymbolName;
    List<WeightedString> TransformingSymbolsPickPool;
    Values<std::string> TransformingSymbols;
    Text MathModelIdToSpin;
};

struct HauntedBonusResult {
    Int32 SymbolReplacementIndex;  // into `TransformingSymbolsPickPool`
};

}  // namespace Slots::SpinModel
