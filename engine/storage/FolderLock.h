#pragma once

#include <filesystem>

namespace Engine {

// Keeps other games out of a folder, which it makes if need be: each would overwrite what the other saves.
// The lock ends with its process, however that ends.
class FolderLock {
public:
    explicit FolderLock(const std::filesystem::path& folder);  // throws if another one holds it
    FolderLock(const FolderLock&) = delete;
    ~FolderLock();

private:
    int _folder;
};

}  // namespace Engine
