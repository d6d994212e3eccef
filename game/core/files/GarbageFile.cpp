/*
 * Takes up storage with files of a given size, either one to see if there is room or many until
 * nothing more fits.
 */
#include "game/core/files/GarbageFile.h"

#include <fcntl.h>
#include <unistd.h>

#include <system_error>
#include <vector>

#include "engine/object/Log.h"
#include "engine/storage/Files.h"

namespace Slots {

std::filesystem::path GameUtils::CreateGarbageFile(std::int64_t size) {
    const std::filesystem::path& folder = Engine::Files::Persistent().Path();
    std::filesystem::create_directories(folder);
    // The template is overwritten in place, so afterwards the name is that of the real file.
    std::string name = folder / "XXXXXX.dat";
    const int file = mkstemps(name.data(), 4);  // the length of ".dat"
    if (file < 0) throw std::system_error(errno, std::generic_category(), name);
    // The extra byte lets a size of 0 work, as a length of zero is refused. The error is returned
    // and not put in errno.
    const int error = posix_fallocate(file, 0, size + 1);
    close(file);
    if (error == 0) return name;
    DeleteGarbageFile(name);
    throw std::system_error(error, std::generic_category(), name);
}

void GameUtils::DeleteGarbageFile(const std::filesystem::path& fileName) {
    std::filesystem::remove(fileName);
}

void GameUtils::FillSpace(const std::function<void()>& whileFull,
                          const std::function<std::filesystem::path(std::int64_t)>& create) {
    struct Files : std::vector<std::filesystem::path> {
        // Runs even if whileFull throws. The error code keeps a failed removal from throwing out
        // of the destructor.
        ~Files() {
            std::error_code ignored;
            for (const auto& file : *this) std::filesystem::remove(file, ignored);
        }
    } files;
    for (std::int64_t size = 1; size > 0;) try {
            files.push_back(create(size));
            size *= 2;
        } catch (const std::system_error& full) {
            // With room for 10 bytes, sizes 1, 2 and 4 take 2, 3 and 5 bytes; then 8, 4, 2 and 1
            // fail, and 0 ends the loop.
            size /= 2;
            if (size == 0) Engine::LogWarning(std::string("Exception thrown = ") + full.what());
        }
    if (whileFull) whileFull();
}

}  // namespace Slots
