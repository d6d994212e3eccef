#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>
#include <regex>
#include <set>
#include <sstream>

// The folders from the lowest to the highest. Each folder may only use itself and those before it, so that a
// change in it can never break them. A new folder belongs after everything that it uses. The README describes
// these floors.
static const std::vector<std::string> kHouse{
    "engine",
    "services",
    // The ground
    "game/core",
    "game/audio",
    "game/spin_service",
    // The books
    "game/state",
    "game/analytics",
    "game/backend",
    // The signs
    "game/ui",
    // The machine
    "game/reels",
    "game/slot",
    "game/effects",
    "game/wins",
    "game/machine_view",
    // The specials
    "game/free_spins",
    "game/features",
    "game/bonuses",
    // The town
    "game/store",
    "game/social",
    "game/platform_services",
    "game/identity",
    "game/lobby",
    "game/retention",
    // The roof
    "game/startup",
    "game/debug",
};

static std::vector<std::string>::const_iterator PlaceOf(const std::string& path) {
    return std::ranges::find_if(kHouse, [&](const auto& folder) { return path.starts_with(folder + '/'); });
}

// The text of each source file by its path.
static const std::map<std::string, std::string>& Sources() {
    static const auto sources = [] {
        std::map<std::string, std::string> read;
        for (const char* layer : {"engine", "services", "game"})
            for (const auto& entry : std::filesystem::recursive_directory_iterator(layer)) {
                if (entry.path().extension() != ".cpp" && entry.path().extension() != ".h") continue;
                std::ifstream file(entry.path());
                read[entry.path().string()] = std::string(std::istreambuf_iterator<char>(file), {});
            }
        return read;
    }();
    return sources;
}

TEST(House, EachFolderStandsOnThoseBelowIt) {
    std::set<std::string> faults;
    for (const auto& [path, text] : Sources()) {
        const auto place = PlaceOf(path);
        if (place == kHouse.end())
            faults.insert(path.substr(0, path.rfind('/')) + " has no place in the house");
        std::istringstream lines(text);
        for (std::string line; std::getline(lines, line);) {
            if (!line.starts_with("#include \"")) continue;
            const std::string used = line.substr(10, line.rfind('"') - 10);
            if (PlaceOf(used) > place) faults.insert(path + " includes " + used);
        }
    }
    std::string report;
    for (const std::string& fault : faults) report += fault + '\n';
    EXPECT_TRUE(faults.empty())
        << report << "Each folder uses only those before it in kHouse, see " << __FILE__ << ".\n"
        << "A new folder gets a place there. An include that runs back up is turned round: the lower folder\n"
        << "says what it needs (an interface, an event, a registry), and the upper one provides it.\n"
        << "Or the class moves to where it belongs.";
}

// A routine may run on after its caller has returned, when a reference to one of the caller's objects is
// invalid.
TEST(House, RoutinesTakeNoReferences) {
    int routines = 0;
    for (const auto& [path, text] : Sources()) {
        if (!path.ends_with(".cpp")) continue;
        for (const std::string start : {"\nRoutine ", "\nEngine::Routine ", "static Engine::Routine "})
            for (auto at = text.find(start); at != text.npos; at = text.find(start, at + 1)) {
                ++routines;
                const std::string head = text.substr(at, text.find_first_of("{;", at) - at);
                int depth = 0;  // parameters of a callback don't count
                for (const char letter : head) {
                    depth += (letter == '<') - (letter == '>');
                    EXPECT_FALSE(letter == '&' && depth == 0) << path << ": " << head;
                }
            }
    }
    EXPECT_GT(routines, 50);
}

// If two types have the same name, the linker silently uses one of them for both, and the game crashes
// somewhere else.
TEST(House, NoTwoTypesShareAName) {
    const std::regex opening(R"(namespace ?([\w:]*) ?\{)"),
        type(R"((?:class|struct|enum class) (\w+)(?: final)?(?: :[^;]*| \{.*)?)");
    std::map<std::string, std::string> files;  // by the full name of the type
    for (const auto& [path, text] : Sources()) {
        std::istringstream lines(text);
        std::vector<std::string> namespaces;
        std::smatch found;
        for (std::string line; std::getline(lines, line);) {
            if (line.empty() || line.starts_with(' ')) continue;
            if (std::regex_match(line, found, opening)) namespaces.push_back(found[1]);
            if (line.starts_with("}  // namespace") && !namespaces.empty()) namespaces.pop_back();
            if (std::ranges::count(namespaces, "") > 0 || !std::regex_match(line, found, type)) continue;
            std::string name;
            for (const std::string& outer : namespaces) name += outer + "::";
            name += found[1];
            EXPECT_EQ(files.emplace(name, path).first->second, path) << name;
        }
    }
    EXPECT_GT(files.size(), 1000u);
}
