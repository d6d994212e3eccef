#pragma once

#include <cstdint>
#include <filesystem>
#include <optional>
#include <string_view>

#include "engine/storage/Files.h"

namespace Engine {

// Keeps downloaded files, so that unchanged files are not downloaded again. A file has a name, and the hash
// that the server tells for its version: the first 32 hexadecimal digits of its SHA-256. A new version
// replaces the old one.
class DownloadCache {
public:
    explicit DownloadCache(Folder folder) : _folder(std::move(folder)) {}

    // No value if this version has to be downloaded, because it is missing or damaged. Reads the whole file
    // to check it, so call this on a worker.
    std::optional<std::filesystem::path> Find(std::string_view name, std::string_view hash) const;
    // Throws if the content has another hash.
    std::filesystem::path Store(std::string_view name, std::string_view hash, std::string_view content) const;

    void Remove(std::string_view name) const;
    void Clear() const;
    std::uint64_t OccupiedBytes() const;

private:
    Folder _folder;
};

}  // namespace Engine
