#include <gtest/gtest.h>

#include <fstream>
#include <map>
#include <regex>
#include <set>

#include "engine/app/Application.h"
#include "engine/scene/Component.h"
#include "engine/scene/Content.h"
#include "engine/storage/Files.h"
#include "engine/storage/ResourceBundle.h"

using namespace Engine;

namespace {

// All that artists have made: the game's own content, all its bundles, and that of the developers.
class ContentTest : public testing::Test {
protected:
    ContentTest() {
        RunSettings settings;
        settings.headless = true;
        settings.data = testing::TempDir() + "content";
        TheApplication().Open(settings);
        for (const auto& entry :
             std::filesystem::recursive_directory_iterator(TheApplication().ContentFolder() / "remote"))
            if (entry.is_regular_file() && entry.path().extension() != ".json")
                Resources::Mount(
                    std::make_shared<ResourceBundle>(entry.path().filename().string(), entry.path()));
        Resources::Mount(std::make_shared<ResourceFolder>(TheApplication().ContentFolder() / "debug"));
    }
    ~ContentTest() override { TheApplication().Close(); }
};

// Every name that content uses has to exist: a scene, an operation, a picture, a state of an animator. A
// missing one is the most frequent reason why a game like this hangs.
TEST_F(ContentTest, HasNoFaults) {
    Content::CheckEverything();
    EXPECT_GT(Resources::All("templates").size(), 0u);
    for (const std::string& fault : Content::Faults()) ADD_FAILURE() << fault;
}

// ---- What plays, and what lies ready ----

using Names = std::set<std::string>;

// A component plays if it is in the content, or if code makes it by one of these. So do those that it derives
// from.
constexpr const char* kMakers[] = {"Add<", "FeatureMappingAttribute<", "VexelSingleton<"};

void Play(const Class* type, Names& playing) {
    for (; type && playing.insert(type->name).second; type = FindClass(type->base)) {
    }
}

void PlayAllIn(SceneObject& root, Names& playing) {
    root.ForEach([&](const SceneObject& object) {
        for (const auto& component : object.Components()) Play(&ClassOf(*component), playing);
    });
}

void PlayWhatCodeMakes(const std::string& code, Names& playing) {
    for (const std::string maker : kMakers)
        for (auto at = code.find(maker); at != code.npos; at = code.find(maker, at + 1)) {
            const std::string made = code.substr(at, code.find('>', at) - at);
            Play(FindClass(made.substr(made.find_last_of("<: ") + 1)), playing);
        }
}

// All that `pattern` finds in its brackets.
std::vector<std::string> FindAll(const std::string& text, const std::regex& pattern) {
    std::vector<std::string> found;
    for (std::sregex_iterator next(text.begin(), text.end(), pattern), end; next != end; ++next)
        found.push_back((*next)[1]);
    return found;
}

// The names in a table of game/SPARE_PARTS.md.
Names Listed(const std::string& heading) {
    const std::string page = *ReadFile("game/SPARE_PARTS.md");
    const auto begin = page.find("\n## " + heading), end = page.find("\n## ", begin + 1);
    const auto names = FindAll(page.substr(begin, end - begin), std::regex("`(\\w+)`"));
    return {names.begin(), names.end()};
}

void ExpectSame(const Names& unused, const Names& listed) {
    for (const std::string& name : unused)
        if (!listed.contains(name))
            ADD_FAILURE() << name << " is used by no content and no code: it goes, or into SPARE_PARTS.md";
    for (const std::string& name : listed)
        if (!unused.contains(name)) ADD_FAILURE() << name << " is no spare part: it leaves SPARE_PARTS.md";
}

// The text of all code and content in the folders, without comments.
std::map<std::string, std::string> Texts(const std::vector<std::string>& folders) {
    std::map<std::string, std::string> texts;
    for (const std::string& folder : folders)
        for (const auto& entry : std::filesystem::recursive_directory_iterator(folder)) {
            const auto kind = entry.path().extension();
            if (kind == ".cpp" || kind == ".h" || kind == ".json")
                texts[entry.path().string()] =
                    std::regex_replace(*ReadFile(entry.path()), std::regex("//.*"), "");
        }
    return texts;
}

TEST_F(ContentTest, SpareComponentsAreListed) {
    Resources::Mount(std::make_shared<ResourceFolder>(TheApplication().ContentFolder() / "gallery"));
    Names playing, unused;
    for (ResourceFile* file : Resources::All("templates")) PlayAllIn(Content::Prototype(*file), playing);
    for (ResourceFile* file : Resources::All("scenes")) PlayAllIn(*Content::BuildScene(*file), playing);
    const auto code = Texts({"engine", "services", "game"});
    for (const auto& [path, text] : code) PlayWhatCodeMakes(text, playing);
    for (const auto& [path, text] : code)
        for (const std::string& name : FindAll(text, std::regex(R"(\bDESCRIBED\((\w+), )"))) {
            const Class* type = FindClass(name);
            if (type && type->IsA(typeid(Component)) && !playing.contains(name)) unused.insert(name);
        }
    ExpectSame(unused, Listed("Components"));
    Content::Faults().clear();  // the gallery has components that only its own program knows
}

// What a header declares: operations, members and types, but no parameters and no values of enumerations.
std::vector<std::string> DeclaredIn(std::string header) {
    header = std::regex_replace(header, std::regex("#.*|\\benum\\b[^;]*;"), "");
    const std::regex innermost(R"(\([^()]*\))");
    while (std::regex_search(header, innermost)) header = std::regex_replace(header, innermost, "[");
    return FindAll(header, std::regex(R"((?:^|[^:\w])([A-Za-z]\w*) ?[=:;,{\[])"));
}

// Whatever stands only where it is declared, and where its body is, has no user. Names that several classes
// share are not told apart.
TEST(SparePartsTest, UnusedNamesAreListed) {
    std::map<std::string, int> mentions;
    Names declared, defined, unused;
    for (const auto& [path, text] :
         Texts({"engine", "services", "game", "main", "tools", "tests", "bench", "content"})) {
        for (const std::string& name : FindAll(text, std::regex("(\\w+)"))) ++mentions[name];
        if (path.starts_with("game/") && path.ends_with(".h"))
            for (const std::string& name : DeclaredIn(text)) declared.insert(name);
        else
            for (const std::string& name : FindAll(text, std::regex(R"(\n\w[^\n(]*::(\w+)\()")))
                defined.insert(name);
    }
    for (const std::string& name : declared)
        if (mentions[name] == 1 + int(defined.contains(name))) unused.insert(name);
    ExpectSame(unused, Listed("Operations, members and types"));
}

}  // namespace
