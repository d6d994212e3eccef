#pragma once

#include <algorithm>
#include <filesystem>
#include <string>
#include <vector>

#include <boost/json.hpp>

#include "engine/storage/Files.h"

constexpr int kAllMachinesOpen = 42;  // a level at which every machine is open

// All machines of the game, found in its content, so that tests for every machine include new ones.
inline std::vector<std::string> PlayableMachines() {
    std::vector<std::string> machines;
    for (const auto& folder : std::filesystem::directory_iterator("content/machines"))
        if (std::filesystem::exists(folder.path() / "models")) machines.push_back(folder.path().filename());
    std::ranges::sort(machines);
    return machines;
}

// The outcomes that the machine's author has named: "Loss", "FreeSpins", and those that show its features.
inline std::vector<std::string> NamedOutcomes(const std::string& machine) {
    const auto written =
        boost::json::parse(Engine::ReadFile("content/machines/" + machine + "/models/outcomes.json").value());
    std::vector<std::string> names;
    for (const auto& outcome : written.at("outcomes").as_array())
        names.emplace_back(outcome.at("name").as_string());
    return names;
}
