#pragma once

#include <filesystem>
#include <string>
#include <vector>

#include <boost/json.hpp>

#include "services/backend/spins/SlotMachine.h"

namespace Services {

// The folder of a machine's math: `base_game.json`, the models of its bonuses, and `outcomes.json` with what
// authors have written down.
struct MachineModels {
    explicit MachineModels(const std::filesystem::path& folder);
    SlotMachine Machine() const { return SlotMachine(models, outcomes); }

    std::vector<boost::json::object> models;  // the base game first, as the client expects them
    boost::json::object outcomes;
};

boost::json::object ReadJsonFile(const std::filesystem::path& file);

}  // namespace Services
