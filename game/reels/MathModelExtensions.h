#pragma once

#include <memory>
#include <string_view>

#include "game/spin_service/model/MathModel.h"

namespace Slots {

// Which of a math model's lists of evaluations.
enum class EvaluationTypes { Default, Early, Late };

// What is asked of a math model.
namespace MathModelExtensions {

// Of exactly this name, or none.
std::shared_ptr<SpinModel::WeightedReelSet> GetReelSet(const SpinModel::MathModel& mathModel,
                                                       std::string_view reelSetName);

const SpinModel::List<SpinModel::Evaluation>& GetEvaluationsCollection(const SpinModel::MathModel& mathModel,
                                                                       EvaluationTypes evaluationType);

// The first one of this kind in the list, or none.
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
