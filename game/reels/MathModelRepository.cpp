/*
 * Stores math models in two levels: by machine, then by model name in the order of adding. New
 * entries come in through AddMathModel, also when a machine is cloned, so symbol names in stored
 * models are in capitals. The lookups return shared pointers to the stored objects, so a change
 * made through one is seen by every holder.
 */
#include "game/reels/MathModelRepository.h"

#include "engine/object/Log.h"
#include "engine/object/OfThisRun.h"
#include "game/core/Errors.h"
#include "game/spin_service/model/MathModel.h"

namespace Slots::MathModelRepository {
namespace {

using Models = RecordMap<std::shared_ptr<SpinModel::MathModel>>;  // in the order of adding
auto& loadedMathModels = Engine::OfThisRun<RecordMap<Models>>();

// The returned pointer leads into the map and must not be kept while another machine is added.
const Models* ModelsOf(std::string_view machineName) {
    const Models* models = loadedMathModels.Find(machineName);
    if (!models) Engine::LogError("No math models loaded for machine: " + std::string(machineName));
    return models;
}

// Converts only ASCII letters, because the result must not depend on the device's language.
std::string InCapitals(std::string name) {
    for (char& letter : name)
        if (letter >= 'a' && letter <= 'z') letter += 'A' - 'a';
    return name;
}

// Builds the new map completely before assigning it, so a model that is refused stays unchanged.
// Names such as "Wild" and "wild" both become "WILD" and cause the exception. A second pass over a
// converted model changes nothing.
void PutSymbolsInCapitals(SpinModel::MathModel& mathModel) {
    if (!mathModel.SymbolDetails) return;
    RecordMap<std::shared_ptr<SpinModel::SymbolDetail>> details;
    for (const auto& [name, detail] : *mathModel.SymbolDetails) {
        const std::string inCapitals = InCapitals(name);
        if (details.Find(inCapitals))
            throw ArgumentError("the math model " + mathModel.Id.value_or("") + " has two symbols " +
                                inCapitals);
        details[inCapitals] = detail;
    }
    mathModel.SymbolDetails = std::move(details);
}

}  // namespace

void AddMathModel(const std::string& machineName, const std::string& mathModelName,
                  std::shared_ptr<SpinModel::MathModel> mathModel) {
    Models& models = loadedMathModels[machineName];
    // Alters the caller's object, even if the next line then keeps an older model of that name.
    PutSymbolsInCapitals(*mathModel);
    if (!models.Find(mathModelName)) models[mathModelName] = std::move(mathModel);
}

void CloneMachineMathModels(const std::string& argMachineToClone, const std::string& argNewMachineName) {
    const Models* found = loadedMathModels.Find(argMachineToClone);
    if (!found) return;
    const Models models = *found;  // a copy, because adding a machine moves the others
    // Files each model under its Id, which may differ from the name it has in the source machine.
    // The model is not copied: both machines share it.
    for (const auto& [name, model] : models) AddMathModel(argNewMachineName, model->Id.value_or(""), model);
}

std::shared_ptr<SpinModel::MathModel> GetBaseGameMathModel(const std::string& machineName) {
    const Models* models = ModelsOf(machineName);
    if (!models) return nullptr;
    // The order of adding matters here: the model added first counts as the base game.
    if (!models->empty()) return models->begin()->second;
    Engine::LogError("Empty list of math models loaded for machine: " + machineName);
    return nullptr;
}

std::shared_ptr<SpinModel::MathModel> GetMathModel(const std::string& machineName,
                                                   const std::string& mathModelName) {
    const Models* models = ModelsOf(machineName);
    if (!models) return nullptr;
    if (const auto* model = models->Find(mathModelName)) return *model;
    Engine::LogError(" MathModel not found for machine " + machineName + " under name " + mathModelName);
    return nullptr;
}

std::shared_ptr<SpinModel::MathModel> GetMathModelByIdSubstring(const std::string& machineName,
                                                                std::string_view containsValue) {
    // Compares with the names under which the models were added, not with their Id fields. If
    // several match, the one added first wins, and a miss is not logged.
    if (const Models* models = loadedMathModels.Find(machineName))
        for (const auto& [name, model] : *models)
            if (name.find(containsValue) != name.npos) return model;
    return nullptr;
}

void Reset() { loadedMathModels = {}; }

}  // namespace Slots::MathModelRepository
