#pragma once

#include "game/spin_service/model/SpinModel.h"

// Free spins that begin with a pick. In some machines the pick only reveals a result that the service has
// already drawn. In others the player really chooses: the game sends the index of the option, and the answer
// contains the free spins.
namespace Slots::SpinModel {

struct FreeSpinBonus;
struct FreeSpinPickBonus;
struct FreeSpinSymbolReplacementChoice;
struct SteppingMultiplier;

struct FreeSpinPickEvaluation : Evaluation {
    Text MathModelIdToSpin;
    Text SymbolType;
    Int32 TriggerCount;
    List<FreeSpinPickBonus> FreeSpinPickBonuses;
    std::shared_ptr<SpinModel::SteppingMultiplier> SteppingMultiplier;
};

struct FreeSpinPickBonus : IWeighted {
    Int32 SpinsAwarded;
    Int32 Multiplier;
};

// The symbol, and the number of them, that gives the player a choice.
struct ChoiceInitiationEvaluation : Evaluation {
    Text TriggerSymbolType;
    Int32 TriggerSymbolCount;
};

struct FreeSpinChoiceEvaluation : Evaluation {
    Text RetriggerSymbolType;
    List<FreeSpinBonus> Choices;
    Text MathModelIdToSpin;
};

// Each choice replaces a certain symbol of all reel strips by another one.
struct FreeSpinSymbolReplacementChoiceEvaluation : Evaluation {
    Text MathModelIdToSpin;
    Text SymbolToReplace;
    List<FreeSpinSymbolReplacementChoice> Choices;
    Text BaseReelSetName;
    Text FeatureReelSetName;
};

struct FreeSpinSymbolReplacementChoice {
    Int32 SpinsAwarded;
    Text Symbol;
    Int32 BaseReelWeight;
    Int32 FeatureReelWeight;
};

}  // namespace Slots::SpinModel
