/*
 * Loads a machine's folder of JSON into the models and outcomes that a SlotMachine is built from,
 * and sums up the models in a checksum that shows whether they have changed.
 */
#include "services/backend/spins/MachineModels.h"

#include <algorithm>
#include <stdexcept>

#include <boost/algorithm/string/erase.hpp>
#include <boost/crc.hpp>

#include "engine/storage/Files.h"

namespace Services {

boost::json::object ReadJsonFile(const std::filesystem::path& file) {
    const auto text = Engine::ReadFile(file);
    if (!text) throw std::runtime_error("cannot read " + file.string());
    boost::system::error_code error;
    const auto json = boost::json::parse(*text, error);
    if (error || !json.is_object())
        throw std::runtime_error(file.string() + ": " + (error ? error.message() : "not an object"));
    return json.get_object();
}

MachineModels::MachineModels(const std::filesystem::path& folder) {
    files.push_back(folder / "base_game.json");
    models.push_back(ReadJsonFile(files.front()));
    std::vector<std::filesystem::path> others;
    for (const auto& entry : std::filesystem::directory_iterator(folder))
        if (entry.path().extension() == ".json" && entry.path().filename() != "base_game.json")
            others.push_back(entry.path());
    // A directory is listed in no particular order; sorting keeps the order of the models, and
    // with it the fingerprint, the same everywhere.
    std::ranges::sort(others);
    for (const auto& file : others) {
        auto json = ReadJsonFile(file);
        // What a file is depends on its members, not its name. A file with neither member is
        // passed over, and `files` grows only together with `models`.
        if (json.contains("outcomes")) {
            outcomes = std::move(json);
        } else if (json.contains("reelSets")) {
            models.push_back(std::move(json));
            files.push_back(file);
        }
    }
}

std::string MachineModels::Fingerprint() const {
    const std::string_view id = models.front().at("id").as_string();
    // The name is the base game's id up to and including its first dot, so "abc.base" gives
    // "abc.", which is then cut from the text of each model.
    const std::string name(id.substr(0, id.find('.') + 1));
    boost::crc_32_type sum;
    for (const auto& model : models) {
        const std::string text = boost::erase_all_copy(boost::json::serialize(model), name);
        sum.process_bytes(text.data(), text.size());
    }
    return fmt::format("{:08x}", sum.checksum());
}

}  // namespace Services
