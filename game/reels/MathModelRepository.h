#pragma once

#include <memory>
#include <string>
#include <string_view>

namespace Slots {

namespace SpinModel {
struct MathModel;
}

// The math models of all machines that have been entered, as long as the game runs.
namespace MathModelRepository {

// The first one under a name stays. Its symbols' details are then found by their names in capitals.
void AddMathModel(const std::string& machineName, const std::string& mathModelName,
                  std::shared_ptr<SpinModel::MathModel> mathModel);
void CloneMachineMathModels(const std::string& argMachineToClone, const std::string& argNewMachineName);

// The one of the base game; none, with an error logged, if the machine has never been entered.
std::shared_ptr<SpinModel::MathModel> GetBaseGameMathModel(const std::string& machineName);
std::shared_ptr<SpinModel::MathModel> GetMathModel(const std::string& machineName,
                                                   const std::string& mathModelName);
std::shared_ptr<SpinModel::MathModel> GetMathModelByIdSubstring(const std::string& machineName,
                                                                std::string_view containsValue);  // or none

void Reset();  // for tests

}  // namespace MathModelRepository
}  // namespace Slots
