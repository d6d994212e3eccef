#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>
#include <regex>
#include <set>

// Each layer may use itself and the ones above it: whoever changes the game can leave the engine alone.
TEST(House, LowerLayersIncludeNothingOfUpperOnes) {
    const std::map<std::string, std::vector<std::string>> forbidden{
        {"engine", {"services/", "game/", "tests/"}},
        {"services", {"game/", "tests/"}},
        {"game", {"tests/"}},
    };
    int includes = 0;
    for (const auto& [layer, others] : forbidden) {
        if (!std::filesystem::exists(layer)) continue;
        for (const auto& entry : std::filesystem::recursive_directory_iterator(layer)) {
            if (!entry.is_regular_file()) continue;
            std::ifstream file(entry.path());
            int number = 0;
            for (std::string line; std::getline(file, line);) {
                ++number;
                if (!line.starts_with("#include \"")) continue;
                ++includes;
                for (const std::string& other : others)
                    EXPECT_FALSE(line.substr(10).starts_with(other))
                        << entry.path().string() << ':' << number << ": " << line;
            }
        }
    }
    EXPECT_GT(includes, 100) << "run the tests from the project's root";
}

// A routine runs on after its caller has returned, and with him goes what a reference has referred to.
TEST(House, RoutinesTakeNoReferences) {
    int routines = 0;
    for (const char* layer : {"engine", "services", "game"})
        for (const auto& entry : std::filesystem::recursive_directory_iterator(layer)) {
            if (entry.path().extension() != ".cpp") continue;
            std::ifstream file(entry.path());
            const std::string text(std::istreambuf_iterator<char>(file), {});
            for (const std::string start : {"\nRoutine ", "\nEngine::Routine ", "static Engine::Routine "})
                for (auto at = text.find(start); at != text.npos; at = text.find(start, at + 1)) {
                    ++routines;
                    const std::string head = text.substr(at, text.find_first_of("{;", at) - at);
                    int depth = 0;  // what a callback takes is its own affair
                    for (const char letter : head) {
                        depth += (letter == '<') - (letter == '>');
                        EXPECT_FALSE(letter == '&' && depth == 0) << entry.path().string() << ": " << head;
                    }
                }
        }
    EXPECT_GT(routines, 50);
}

// Features and bonuses know the machine, and it knows them by their registrations: one more of them changes
// no file that all machines share.
TEST(House, TheMachineIncludesNoFeatureOrBonus) {
    const std::set<std::string> known{
        "game/slot/FeatureFactory.h", "game/slot/FeatureMappingAttribute.h",
        "game/slot/dialogs/BaseDialog.h",
        "game/free_spins/FreeSpinBonus.h",  // the view follows its states; scatters sound different
                                                    // in it
        "game/free_spins/FreeSpinBonusConfig.h",     // says who presents the scatters
        "game/free_spins/FreeSpinStartAnimation.h",  // the base of an animation over the reels
    };
    for (const char* core : {"game/slot", "game/reels", "game/wins", "game/machine_view"})
        for (const auto& entry : std::filesystem::recursive_directory_iterator(core)) {
            if (!entry.is_regular_file()) continue;
            std::ifstream file(entry.path());
            for (std::string line; std::getline(file, line);) {
                if (!line.starts_with("#include \"game/features/") &&
                    !line.starts_with("#include \"game/bonuses/"))
                    continue;
                EXPECT_TRUE(known.contains(line.substr(10, line.find('"', 10) - 10)))
                    << entry.path().string() << ": " << line;
            }
        }
}

// The linker silently takes one of two such types for both, and the game crashes far from either.
TEST(House, NoTwoTypesShareAName) {
    const std::regex opening(R"(namespace ?([\w:]*) ?\{)"),
        type(R"((?:class|struct|enum class) (\w+)(?: final)?(?: :[^;]*| \{.*)?)");
    std::map<std::string, std::string> files;  // by the type's whole name
    for (const char* layer : {"engine", "services", "game"})
        for (const auto& entry : std::filesystem::recursive_directory_iterator(layer)) {
            if (!entry.is_regular_file()) continue;
            std::ifstream file(entry.path());
            std::vector<std::string> namespaces;
            std::smatch found;
            for (std::string line; std::getline(file, line);) {
                if (line.empty() || line.starts_with(' ')) continue;
                if (std::regex_match(line, found, opening)) namespaces.push_back(found[1]);
                if (line.starts_with("}  // namespace") && !namespaces.empty()) namespaces.pop_back();
                if (std::ranges::count(namespaces, "") > 0 || !std::regex_match(line, found, type)) continue;
                std::string name;
                for (const std::string& outer : namespaces) name += outer + "::";
                name += found[1];
                EXPECT_EQ(files.emplace(name, entry.path()).first->second, entry.path().string()) << name;
            }
        }
    EXPECT_GT(files.size(), 1000u);
}
