#pragma once

#include "game/spin_service/model/SpinModel.h"

// Features that replace symbols of the reel strips when they land.
namespace Slots::SpinModel {

struct RandomChance;
struct WeightedIdentifier;

// The symbol names that replace those of the strips: a map for each reel, keyed by visible row, like {"0":
// "WILD"}. A reel without replacements has an empty map or none.
using Replacements = std::vector<std::optional<RecordMap<Text>>>;

struct ReelWindowReplacementResult {
    std::optional<SpinModel::Replacements> Replacements;
};

// Maps the name of each replaced symbol to the name of its replacement.
struct WeightedSubstitutionResult {
    Map<Text> SymbolReplacementMap;
};

struct ReplaceSymbolsEvaluation : Evaluation {
    Values<std::string> SymbolsToReplace;
    Text SymbolNameToReplaceWith;
};

// A placeholder on the reel strips. For each spin the service draws the symbol that it shows.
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
