/*
 * Stores each downloaded file under its name as a folder and its hash as the file name, so the
 * path tells which version it holds. `Find` hashes the content again on each call and deletes a
 * damaged file, so that the caller downloads it and passes it to `Store`. `Store` checks the hash
 * before it writes anything.
 */
#include "engine/storage/DownloadCache.h"

#include <algorithm>
#include <stdexcept>

#include "engine/object/Log.h"
#include "engine/storage/Cryptography.h"

namespace Engine {
namespace {

void CheckHash(std::string_view hash) {
    if (hash.size() != 32 || hash.find_first_not_of("0123456789abcdefABCDEF") != hash.npos)
        throw std::invalid_argument("\"" + std::string(hash) + "\" is no hash of 32 hexadecimal digits");
}

bool HasHash(std::string_view content, std::string_view hash) {
    // The 32 digits become 16 bytes, which are compared with the first half of the digest.
    // Comparing bytes makes upper and lower case digits equal.
    return Sha256(content).starts_with(FromHexadecimal(hash));
}

std::vector<std::filesystem::path> FilesIn(const std::filesystem::path& folder) {
    // The paths are collected first, because it is unspecified what an iterator gives after files
    // in its folder are deleted.
    std::vector<std::filesystem::path> files;
    if (std::filesystem::is_directory(folder))
        for (const auto& entry : std::filesystem::directory_iterator(folder)) files.push_back(entry.path());
    return files;
}

}  // namespace

std::optional<std::filesystem::path> DownloadCache::Find(std::string_view name, std::string_view hash) const {
    CheckHash(hash);
    const std::filesystem::path file = _folder.Below(name).PathOf(hash);
    const std::optional<std::string> content = ReadFile(file);
    if (!content) return std::nullopt;
    if (HasHash(*content, hash)) return file;
    LogWarning("the downloaded file " + file.string() + " is damaged");
    std::filesystem::remove(file);
    return std::nullopt;
}

std::filesystem::path DownloadCache::Store(std::string_view name, std::string_view hash,
                                           std::string_view content) const {
    CheckHash(hash);
    const Folder versions = _folder.Below(name);
    const std::filesystem::path stored = versions.PathOf(hash);
    if (!HasHash(content, hash))
        throw std::runtime_error("the download of " + std::string(name) + " differs from its hash");
    // The new version is written before the others are deleted, so a failed write leaves the old
    // one in place.
    ReplaceFile(stored, content);
    for (const std::filesystem::path& file : FilesIn(versions.Path()))
        if (file != stored) std::filesystem::remove(file);
    return stored;
}

void DownloadCache::Remove(std::string_view name) const { _folder.Delete(name); }
void DownloadCache::Clear() const { _folder.DeleteAll(); }

std::uint64_t DownloadCache::OccupiedBytes() const {
    std::uint64_t bytes = 0;
    // The iterator would throw if the folder does not exist, as after `Clear`; the answer is then
    // 0.
    if (std::filesystem::exists(_folder.Path()))
        for (const auto& entry : std::filesystem::recursive_directory_iterator(_folder.Path()))
            if (entry.is_regular_file()) bytes += entry.file_size();
    return bytes;
}

}  // namespace Engine
