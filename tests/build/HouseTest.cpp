#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>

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
