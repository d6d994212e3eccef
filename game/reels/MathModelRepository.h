#pragma once

#include <memory>
#include <string>
#include <string_view>

namespace Slots {

namespace SpinModel {
struct MathModel;
}

// The math models of all machines that the player has entered since the game was started.
namespace MathModelRepository {

// If there already is a model of this name, it stays. The names of the model's symbols are converted to
// capitals.
void AddMathModel(const std::string& machineName, const std::string& mathModelName,
                  std::shared_ptr<SpinModel::MathModel> mathModel);
void CloneMachineMathModels(const std::string& argMachineToClone, const std::string& argNewMachineName);

// Returns the first model of the machine. If there is none, it logs an error and returns null.
std::shared_ptr<SpinModel::MathModel> GetBaseGameMathModel(const std::string& machineName);
std::shared_ptr<SpinModel::MathModel> GetMathModel(const std::string& machineName,
                                                   const std::string& mathModelName);
// Returns null if there is no such model.
std::shared_ptr<SpinModel::MathModel> GetMathModelByIdSubstring(const std::string& machineName,
                                                                std::string_view containsValue);

void Reset();  // for tests

}  // namespace MathModelRepository
}  // namespace Slots
