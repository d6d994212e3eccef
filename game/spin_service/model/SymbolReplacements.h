#pragma once

#include "game/spin_service/model/SpinModel.h"

// Symbols that land as others than their reel strip has.
namespace Slots::SpinModel {

struct RandomChance;
struct WeightedIdentifier;

// For each reel, the symbol names that replace those of its strip, by visible row: {"0": "WILD"}. A reel
// without any has an empty map or none.
using Replacements = std::vector<std::optional<RecordMap<Text>>>;

struct ReelWindowReplacementResult {
    std::optional<SpinModel::Replacements> Replacements;
};

// Each symbol that turns into another one, by name.
struct WeightedSubstitutionResult {
    Map<Text> SymbolReplacementMap;
};

struct ReplaceSymbolsEvaluation : Evaluation {
    Values<std::string> SymbolsToReplace;
    Text SymbolNameToReplaceWith;
};

// A symbol that stands on the strips for another one, drawn for each spin.
struct MysterySymbolEvaluation : Evaluation {
    Text ReplaceSymbolName;
    List<WeightedIdentifier> WeightedReplacementPool;
};

struct WeightedReelWindowReplacement : IWeighted {
    std::optional<SpinModel::Replacements> Replacements;
};

struct WeightedReelWindowReplacementEvaluation : Evaluation {
    std::shared_ptr<RandomChance> TriggerChance;
    List<WeightedReelWindowReplacement> ReplacementPool;
};

struct WeightedWeightedReelWindowReplacement : IWeighted {
    List<WeightedReelWindowReplacement> Value;
};

struct CopyReelWindowsEvaluation : Evaluation {
    Int32 SourceReelIndex;
    Values<Int32> DestinationReelIndices;
};

}  // namespace Slots::SpinModel
