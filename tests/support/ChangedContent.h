#pragma once

#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>
#include <functional>
#include <map>

#include <boost/json.hpp>

#include "engine/storage/Files.h"

// A number that economists may change, as content/backend has it: Offered("/GiftingConfig/friendGiftCoins").
template <class Number = std::int64_t>
Number Offered(std::string_view pointer, const std::string& file = "property_sets/GameConfig.json") {
    return boost::json::parse(*Engine::ReadFile("build/content/backend/" + file))
        .at_pointer(pointer)
        .to_number<Number>();
}

// Changes to files of the backend, by their names, such as "property_sets/GameConfig.json". An empty function
// removes the file or folder.
using ContentChanges = std::map<std::string, std::function<void(boost::json::object& written)>>;

// Makes a copy of the built `content` in the folder `changed`, with these changes.
inline void ChangeContent(const std::filesystem::path& content, const std::filesystem::path& changed,
                          const ContentChanges& changes) {
    std::filesystem::remove_all(changed);
    std::filesystem::create_directories(changed);
    for (const char* same : {"game", "remote", "debug"})
        std::filesystem::create_directory_symlink(content / same, changed / same);
    std::filesystem::copy(content / "backend", changed / "backend", std::filesystem::copy_options::recursive);
    for (const auto& [name, change] : changes) {
        const auto file = changed / "backend" / name;
        if (!change) {
            std::filesystem::remove_all(file);
            continue;
        }
        auto written = boost::json::parse(*Engine::ReadFile(file)).as_object();
        change(written);
        std::ofstream(file) << written;
    }
}

// A copy of the built content that has its sale and other special days where tests expect them. Tests begin
// on a Monday, and authors may move the sale there.
inline const std::filesystem::path& ContentWithDaysOfTests() {
    static const auto folder = [] {
        const auto own = std::filesystem::path(testing::TempDir()) / "content";
        const boost::json::object weekend{{"weekday", 6}, {"days", 2}},
            wednesday{{"weekday", 3}, {"days", 1}}, lanternDays{{"day", 10}, {"days", 4}};
        ChangeContent(
            std::filesystem::absolute("build/content"), own,
            {{"store.json",
              [&](auto& store) {
                  for (const auto& [name, value] : weekend) store["sale"].as_object()[name] = value;
              }},
             {"machines.json", [&](auto& offers) { offers["weekend"] = weekend; }},
             {"rewards.json",
              [&](auto& rewards) { rewards["vouchers"].at("lantern").as_object()["when"] = lanternDays; }},
             {"property_sets/GameConfig.json", [&](auto& sets) {
                  auto& videos = sets["EconomyLobbyCoins"].as_object();
                  videos["SpecialVideoFactors"] = {{{"when", wednesday}, {"factor", 2}}};
              }}});
        return own;
    }();
    return folder;
}
