#pragma once

#include "game/spin_service/model/SpinModel.h"

// Free spins that begin with a pick. Either the pick only reveals what the service has drawn, or the player
// really chooses: the index of the option goes back, and the free spins come with the answer.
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

// Names the symbol that brings the player a choice.
struct ChoiceInitiationEvaluation : Evaluation {
    Text TriggerSymbolType;
    Int32 TriggerSymbolCount;
};

struct FreeSpinChoiceEvaluation : Evaluation {
    Text RetriggerSymbolType;
    List<FreeSpinBonus> Choices;
    Text MathModelIdToSpin;
};

// Each choice puts another symbol in the place of one that stands on all strips.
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
