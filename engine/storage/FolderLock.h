#pragma once

#include <filesystem>

namespace Engine {

// Locks a folder, so that two running games don't overwrite each other's files. Makes the folder if it is
// missing. The lock ends with the process, even after a crash.
class FolderLock {
public:
    explicit FolderLock(const std::filesystem::path& folder);  // throws if another game has locked it
    FolderLock(const FolderLock&) = delete;
    ~FolderLock();

private:
    int _folder;
};

}  // namespace Engine
