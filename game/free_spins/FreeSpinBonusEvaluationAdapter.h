#pragma once

#include <memory>

namespace Slots {

namespace SpinModel {
struct FreeSpinPickEvaluation;
struct FreeSpinsEvaluation;
struct MathModel;
}  // namespace SpinModel

// Converts the various ways in which math models describe free spins into the one that `FreeSpinBonus` reads.
namespace FreeSpinBonusEvaluationAdapter {

// Returns null for a model without free spins.
std::shared_ptr<SpinModel::FreeSpinsEvaluation> GetEvaluation(const SpinModel::MathModel& mathModel);
std::shared_ptr<SpinModel::FreeSpinsEvaluation> GenerateFreesSpinEvaluation(
    const SpinModel::FreeSpinPickEvaluation& pick);

}  // namespace FreeSpinBonusEvaluationAdapter
}  // namespace Slots
