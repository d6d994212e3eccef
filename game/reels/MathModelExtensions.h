#pragma once

#include <memory>
#include <string_view>

#include "game/spin_service/model/MathModel.h"

namespace Slots {

// The lists of evaluations that a math model has.
enum class EvaluationTypes { Default, Early, Late };

// Functions that read a math model.
namespace MathModelExtensions {

// Returns the reel set with exactly this name, or null.
std::shared_ptr<SpinModel::WeightedReelSet> GetReelSet(const SpinModel::MathModel& mathModel,
                                                       std::string_view reelSetName);

const SpinModel::List<SpinModel::Evaluation>& GetEvaluationsCollection(const SpinModel::MathModel& mathModel,
                                                                       EvaluationTypes evaluationType);

// Returns the first evaluation of this type in the list, or null.
template <class T>
std::shared_ptr<T> GetEvaluation(const SpinModel::MathModel& mathModel,
                                 EvaluationTypes evaluationType = EvaluationTypes::Default) {
    if (const auto& evaluations = GetEvaluationsCollection(mathModel, evaluationType))
        for (const auto& evaluation : *evaluations)
            if (auto found = std::dynamic_pointer_cast<T>(evaluation)) return found;
    return nullptr;
}

}  // namespace MathModelExtensions
}  // namespace Slots
