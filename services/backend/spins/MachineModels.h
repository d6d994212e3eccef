#pragma once

#include <filesystem>
#include <string>
#include <vector>

#include <boost/json.hpp>

#include "services/backend/spins/SlotMachine.h"

namespace Services {

// The folder of a machine's math: `base_game.json`, the models of its bonuses, and `outcomes.json` with its
// named outcomes.
struct MachineModels {
    explicit MachineModels(const std::filesystem::path& folder);
    SlotMachine Machine() const { return SlotMachine(models, outcomes); }
    // Changes whenever a model changes, but not with the machine's name. Measured figures carry it, which tells
    // whether they are out of date.
    std::string Fingerprint() const;

    std::vector<boost::json::object> models;   // the base game first, as the client expects them
    std::vector<std::filesystem::path> files;  // the file of each model
    boost::json::object outcomes;
};

boost::json::object ReadJsonFile(const std::filesystem::path& file);

}  // namespace Services
