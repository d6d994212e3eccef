#pragma once

#include <gtest/gtest.h>
#include <unistd.h>

#include <filesystem>
#include <fstream>
#include <string>

#include "engine/object/Clock.h"
#include "engine/object/Log.h"
#include "engine/scene/Content.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/World.h"
#include "engine/storage/Files.h"

namespace Engine {

// An empty world, and a content folder that the test fills.
class WorldTest : public testing::Test {
protected:
    WorldTest() {
        std::filesystem::remove_all(_folder);
        Clear();
    }
    ~WorldTest() override {
        Clear();
        Folder(_folder).DeleteAll();
    }

    static void Frames(int count, float seconds = 1 / 60.f) {
        while (count-- > 0) TheWorld().Frame(seconds);
    }

    // Writes a file of content, under a new name if none is given. Files that were written before stay
    // available.
    std::string Write(const std::string& kind, const std::string& text, std::string name = {}) {
        static int count = 0;
        if (name.empty()) name = "Test" + std::to_string(++count);
        std::filesystem::create_directories(_folder / kind);
        std::ofstream(_folder / kind / (name + ".json")) << text;
        Resources::UnmountAll();
        Resources::Mount(std::make_shared<ResourceFolder>(_folder));
        return name;
    }
    SceneObject& Place(const std::string& text) { return Content::Place(Write("templates", text)); }

    const std::filesystem::path _folder =
        std::filesystem::path(testing::TempDir()) /
        ("content-" + std::to_string(getpid()));  // several test programs may run the same test at once

private:
    static void Clear() {
        TheWorld().Reset();
        ResetTime();
        Resources::UnmountAll();
        Content::Faults().clear();
        LoggedProblems().clear();
    }
};

}  // namespace Engine
