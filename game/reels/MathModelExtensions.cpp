/*
 * Reads parts of a math model without changing it: a reel set by name, or one of its evaluation
 * lists.
 */
#include "game/reels/MathModelExtensions.h"

namespace Slots::MathModelExtensions {

std::shared_ptr<SpinModel::WeightedReelSet> GetReelSet(const SpinModel::MathModel& mathModel,
                                                       std::string_view reelSetName) {
    if (mathModel.ReelSets)
        for (const auto& reelSet : *mathModel.ReelSets)
            if (reelSet && reelSet->Name == reelSetName) return reelSet;
    return nullptr;
}

// Returns a reference into the model, so the model must outlive it. The list itself may be absent,
// which GetEvaluation tests before its loop.
const SpinModel::List<SpinModel::Evaluation>& GetEvaluationsCollection(const SpinModel::MathModel& mathModel,
                                                                       EvaluationTypes evaluationType) {
    switch (evaluationType) {
        case EvaluationTypes::Early: return mathModel.EarlyEvaluations;
        case EvaluationTypes::Late: return mathModel.LateEvaluations;
        default: return mathModel.Evaluations;
    }
}

}  // namespace Slots::MathModelExtensions
