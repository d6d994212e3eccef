#pragma once

#include <cstdint>
#include <filesystem>
#include <optional>
#include <string_view>

#include "engine/storage/Files.h"

namespace Engine {

// Keeps downloaded files so that an unchanged one is not fetched again. A file is known by its name and by
// the hash that its server gives for the version: the first 32 hexadecimal digits of its SHA-256. A new
// version replaces the old one.
class DownloadCache {
public:
    explicit DownloadCache(Folder folder) : _folder(std::move(folder)) {}

    // None: this version must be fetched, because it never was or because its file is damaged. The file is
    // read whole to find that out, so ask on a worker.
    std::optional<std::filesystem::path> Find(std::string_view name, std::string_view hash) const;
    // Throws for content that has another hash.
    std::filesystem::path Store(std::string_view name, std::string_view hash, std::string_view content) const;

    void Remove(std::string_view name) const;
    void Clear() const;
    std::uint64_t OccupiedBytes() const;

private:
    Folder _folder;
};

}  // namespace Engine
