#include <gtest/gtest.h>

#include "engine/app/Application.h"
#include "engine/scene/Content.h"
#include "engine/storage/ResourceBundle.h"

using namespace Engine;

// Every name that content uses has to exist: a scene, an operation, a picture, a state of an animator. A
// missing one is the most frequent reason why a game like this hangs.
TEST(Content, HasNoFaults) {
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

    Content::CheckEverything();
    EXPECT_GT(Resources::All("templates").size(), 0u);
    for (const std::string& fault : Content::Faults()) ADD_FAILURE() << fault;
    TheApplication().Close();
}
