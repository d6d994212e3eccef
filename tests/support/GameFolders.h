#pragma once

#include <gtest/gtest.h>
#include <unistd.h>

#include <filesystem>

#include "engine/object/Log.h"
#include "engine/storage/Files.h"
#include "engine/storage/Preferences.h"
#include "engine/tasks/WorkerPool.h"

namespace Engine {

// Empty folders for the game's files, which only this test uses.
class GameFolders {
public:
    GameFolders() {
        WorkerPool::WaitUntilIdle();  // workers of the previous test might still write into these folders
        std::filesystem::remove_all(_path);
        Files::SetFolders(_path / "persistent", _path / "cache");
        Preferences::Reload();
        LoggedProblems().clear();
    }
    ~GameFolders() { Folder(_path).DeleteAll(); }

    const std::filesystem::path& Path() const { return _path; }

private:
    // Several test programs may run at once.
    const std::filesystem::path _path = std::filesystem::path(testing::TempDir()) /
                                        ("folders-" + std::to_string(getpid()));
};

}  // namespace Engine
