#pragma once

#include <gtest/gtest.h>

#include <filesystem>

#include "engine/object/Log.h"
#include "engine/storage/Files.h"
#include "engine/storage/Preferences.h"

namespace Engine {

// The game's folders, empty and of this test alone.
class GameFolders {
public:
    GameFolders() {
        const testing::TestInfo& test = *testing::UnitTest::GetInstance()->current_test_info();
        _path = std::filesystem::path(testing::TempDir()) /
                (std::string("folders-") + test.test_suite_name() + "-" + test.name());
        std::filesystem::remove_all(_path);
        Files::SetFolders(_path / "persistent", _path / "cache");
        Preferences::Reload();
        LoggedProblems().clear();
    }
    ~GameFolders() { std::filesystem::remove_all(_path); }

    const std::filesystem::path& Path() const { return _path; }

private:
    std::filesystem::path _path;
};

}  // namespace Engine
