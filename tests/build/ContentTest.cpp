#include <gtest/gtest.h>

#include <fstream>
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

TEST_F(ContentTest, SparePartsAreListed) {
    Resources::Mount(std::make_shared<ResourceFolder>(TheApplication().ContentFolder() / "gallery"));
    Names playing, components, listed;
    for (ResourceFile* file : Resources::All("templates")) PlayAllIn(Content::Prototype(*file), playing);
    for (ResourceFile* file : Resources::All("scenes")) PlayAllIn(*Content::BuildScene(*file), playing);

    const std::regex described(R"(\bDESCRIBED\((\w+), )"), quoted("`(\\w+)`");
    const auto collect = [](const std::string& text, const std::regex& pattern, Names& names) {
        for (std::sregex_iterator found(text.begin(), text.end(), pattern), end; found != end; ++found)
            names.insert((*found)[1]);
    };
    for (const char* layer : {"engine", "services", "game"})
        for (const auto& entry : std::filesystem::recursive_directory_iterator(layer)) {
            if (entry.path().extension() != ".cpp" && entry.path().extension() != ".h") continue;
            const std::string code = *ReadFile(entry.path());
            PlayWhatCodeMakes(code, playing);
            collect(code, described, components);
        }
    collect(*ReadFile("game/SPARE_PARTS.md"), quoted, listed);

    for (const std::string& name : components) {
        const Class* type = FindClass(name);
        if (!type || !type->IsA(typeid(Component))) continue;
        if (!playing.contains(name) && !listed.erase(name))
            ADD_FAILURE() << name << " is used by no content and no code: it goes, or into SPARE_PARTS.md";
    }
    for (const std::string& name : listed)
        ADD_FAILURE() << name << " is no spare part: it leaves SPARE_PARTS.md";
    Content::Faults().clear();  // the gallery has components that only its own program knows
}

}  // namespace
