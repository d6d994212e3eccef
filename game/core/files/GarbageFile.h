#pragma once

#include <cstdint>
#include <filesystem>
#include <functional>

// Finds out whether the storage has room before a machine is loaded: a file of that size is made and deleted
// at once.
namespace Slots::GameUtils {

inline constexpr std::int64_t DEFAULT_GARBAGE_SIZE = 50'000'000;  // in bytes

// A new file in the game's own folder that really takes up its space. What goes wrong is thrown as a
// `std::system_error`, whose code tells a full storage (`std::errc::no_space_on_device`) from other errors.
std::filesystem::path CreateGarbageFile(std::int64_t size = DEFAULT_GARBAGE_SIZE);
void DeleteGarbageFile(const std::filesystem::path& fileName);  // nothing if there is none

// Fills the storage with such files, for as long as `whileFull` takes to try how the game copes.
void FillSpace(const std::function<void()>& whileFull = {},
               const std::function<std::filesystem::path(std::int64_t)>& create = CreateGarbageFile);

}  // namespace Slots::GameUtils
