#pragma once

#include <gtest/gtest.h>
#include <unistd.h>

#include <filesystem>

#include "engine/object/Log.h"
#include "engine/storage/Files.h"
#include "engine/storage/Preferences.h"
#include "engine/tasks/WorkerPool.h"

namespace Engine {

// The game's folders, empty and of this test alone.
class GameFolders {
public:
    GameFolders() {
        WorkerPool::WaitUntilIdle();  // what the test before has left to them would be written here
        std::filesystem::remove_all(_path);
        Files::SetFolders(_path / "persistent", _path / "cache");
        Preferences::Reload();
        LoggedProblems().clear();
    }
    ~GameFolders() { Folder(_path).DeleteAll(); }

    const std::filesystem::path& Path() const { return _path; }

private:
    const std::filesystem::path _path = std::filesystem::path(testing::TempDir()) /
                                        ("folders-" + std::to_string(getpid()));  // several may run at once
};

}  // namespace Engine
