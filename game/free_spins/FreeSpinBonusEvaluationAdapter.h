#pragma once

#include <memory>

namespace Slots {

namespace SpinModel {
struct FreeSpinPickEvaluation;
struct FreeSpinsEvaluation;
struct MathModel;
}  // namespace SpinModel

// Many machines describe their free spins in a way of their own. The bonus reads one description only.
namespace FreeSpinBonusEvaluationAdapter {

std::shared_ptr<SpinModel::FreeSpinsEvaluation> GetEvaluation(
    const SpinModel::MathModel& mathModel);  // or none
std::shared_ptr<SpinModel::FreeSpinsEvaluation> GenerateFreesSpinEvaluation(
    const SpinModel::FreeSpinPickEvaluation& pick);

}  // namespace FreeSpinBonusEvaluationAdapter
}  // namespace Slots
