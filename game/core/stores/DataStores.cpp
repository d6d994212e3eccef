/*
 * Chooses where the stores keep their files, and checks that the place can be used. For the
 * Android store the folder is found, created if needed and probed with a small file before the
 * base class loads anything. Problems with it are logged and become an empty path, which the base
 * constructor answers with an exception. The unencrypted store loads directly from the path it is
 * given.
 */
#include "game/core/stores/DataStores.h"

#include "engine/storage/Cryptography.h"
#include "engine/storage/Files.h"
#include "game/core/logging/Logger.h"

namespace Slots {
namespace {

const Logger storesLogger("DataStores");

}  // namespace

AndroidApplicationFileDataStore::AndroidApplicationFileDataStore(const std::string& packageName,
                                                                 const std::string& fileName,
                                                                 const StoreCheck& check)
    : BaseEncryptedFileDataStore(GetInternalPersistentDataPath({"data", "data", packageName, "files"}),
                                 fileName, check) {}

// Names the default file even if a store was opened under another name. The lookup also creates
// the folder if it is not there.
std::optional<std::filesystem::path> AndroidApplicationFileDataStore::PathFor(
    const std::string& packageName) {
    const auto folder = GetInternalPersistentDataPath({"data", "data", packageName, "files"});
    return folder ? std::optional(*folder / kFile) : std::nullopt;
}

std::optional<std::filesystem::path> AndroidApplicationFileDataStore::GetInternalPersistentDataPath(
    std::initializer_list<std::string> components) {
    try {
        Engine::Folder folder = Engine::Files::Persistent();
        // Each component goes one level deeper, so the package's folder lies below the persistent
        // folder.
        for (const std::string& component : components) folder = folder.Below(component);
        if (!std::filesystem::exists(folder.Path())) {
            storesLogger.Debug("Creating Directory: " + folder.Path().string());
            std::filesystem::create_directories(folder.Path());
        }
        if (IsDirectoryWritable(folder.Path())) return folder.Path();
        storesLogger.Error("Persistent data path not writable: " + folder.Path().string());
    } catch (const std::exception& failure) {
        storesLogger.Error(failure.what());
    }
    // Reached after a failed probe as well as after an exception.
    return std::nullopt;
}

bool AndroidApplicationFileDataStore::IsDirectoryWritable(const std::filesystem::path& path) {
    if (!std::filesystem::is_directory(path)) return false;
    try {
        // The random name keeps the probe from meeting an existing file, which the removal below
        // would delete.
        const std::string probe = Engine::Hexadecimal(Engine::RandomBytes(8));
        Engine::Folder(path).Append(probe, "");  // `Append` does not wait until the storage has written it
        // True only if the probe was really there, so a write that left no file counts as a
        // failure.
        return std::filesystem::remove(path / probe);
    } catch (const std::exception&) {
        return false;
    }
}

BaseUnencryptedFileDataStore::BaseUnencryptedFileDataStore(const std::string& fileName,
                                                           const std::filesystem::path& path)
    : BaseFileDataStore(path / fileName) {
    // Called here because `Decode` of this class cannot be reached while the base class is being
    // constructed.
    LoadData();
}

void BaseUnencryptedFileDataStore::Clear() {
    const Engine::Folder folder(FilePath().parent_path());
    const std::string name = FilePath().filename();
    // With no file there is nothing to delete, and no warning is logged.
    if (!folder.Has(name)) return;
    folder.Delete(name);
    storesLogger.Warn(FilePath().string() + " Deleted");
}

}  // namespace Slots
