#pragma once

#include <cstdint>
#include <filesystem>
#include <functional>

// Checks that the storage has room before a machine is loaded, with a file of that size that is made and
// deleted at once.
namespace Slots::GameUtils {

inline constexpr std::int64_t DEFAULT_GARBAGE_SIZE = 50'000'000;  // in bytes

// Makes a file in the game's own folder that really takes up its space. Throws `std::system_error`; its code
// `std::errc::no_space_on_device` means that the storage is full.
std::filesystem::path CreateGarbageFile(std::int64_t size = DEFAULT_GARBAGE_SIZE);
void DeleteGarbageFile(const std::filesystem::path& fileName);  // does nothing if the file is missing

// Fills the storage with such files while `whileFull` runs, to test how the game copes with it.
void FillSpace(const std::function<void()>& whileFull = {},
               const std::function<std::filesystem::path(std::int64_t)>& create = CreateGarbageFile);

}  // namespace Slots::GameUtils
