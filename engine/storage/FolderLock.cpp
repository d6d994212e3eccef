#include "engine/storage/FolderLock.h"

#include <fcntl.h>
#include <sys/file.h>
#include <unistd.h>

#include <cerrno>
#include <stdexcept>

namespace Engine {

// If the folder cannot be made, or its storage has no locks, there is no lock. Writing there then reports the
// error.
FolderLock::FolderLock(const std::filesystem::path& folder) {
    std::error_code cannotBeMade;
    std::filesystem::create_directories(folder, cannotBeMade);
    _folder = open(folder.c_str(), O_RDONLY | O_DIRECTORY | O_CLOEXEC);
    if (_folder < 0 || flock(_folder, LOCK_EX | LOCK_NB) == 0 || errno != EWOULDBLOCK) return;
    close(_folder);
    throw std::runtime_error("the game is already running with its files in " + folder.string() +
                             "; close that one first, or give this one another folder with --data");
}

FolderLock::~FolderLock() {
    if (_folder >= 0) close(_folder);
}

}  // namespace Engine
