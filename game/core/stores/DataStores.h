#pragma once

#include "game/core/stores/BaseEncryptedFileDataStore.h"

namespace Slots {

// ---- In memory only ----

class ApplicationMemoryDataStore : public BaseDataStore, public IApplicationDataStore {};
class SharedMemoryDataStore : public BaseDataStore, public ISharedDataStore {};

// ---- On the player's device ----

// Keeps its file in the application's private folder on a phone: /data/data/PACKAGE/files. On a desktop the
// folder of the game's files takes the place of the phone's storage.
class AndroidApplicationFileDataStore : public BaseEncryptedFileDataStore, public IApplicationDataStore {
public:
    explicit AndroidApplicationFileDataStore(const std::string& packageName,
                                             const std::string& fileName = kFile,
                                             const StoreCheck& check = {});
    static constexpr const char* kFile = "encryptedData";
    static std::optional<std::filesystem::path> PathFor(const std::string& packageName);  // of that file

    // Empty, with the reason in the log, if the folder is not writable.
    static std::optional<std::filesystem::path> GetInternalPersistentDataPath(
        std::initializer_list<std::string> components);
    static bool IsDirectoryWritable(const std::filesystem::path& path);
};

// ---- For developers: plain JSON text ----

class BaseUnencryptedFileDataStore : public BaseFileDataStore {
public:
    explicit BaseUnencryptedFileDataStore(
        const std::string& fileName = "data.txt",
        const std::filesystem::path& path = std::filesystem::current_path());

    void Clear();  // deletes the file, but keeps the values in memory; the next change writes them all again

private:
    std::string Encode(const std::string& text) const override { return text; }
    std::string Decode(const std::string& bytes) const override { return bytes; }
};

class EditorApplicationFileDataStore : public BaseUnencryptedFileDataStore, public IApplicationDataStore {
public:
    explicit EditorApplicationFileDataStore(const std::string& fileName = "application_data.txt",
                                            const std::filesystem::path& applicationPath = "Build")
        : BaseUnencryptedFileDataStore(fileName, applicationPath) {}
};

class EditorSharedFileDataStore : public BaseUnencryptedFileDataStore, public ISharedDataStore {
public:
    explicit EditorSharedFileDataStore(const std::string& sharedFileName = "shared.txt",
                                       const std::filesystem::path& sharedPath = "Build")
        : BaseUnencryptedFileDataStore(sharedFileName, sharedPath) {}
};

class OldFileDataStore : public BaseUnencryptedFileDataStore {
public:
    explicit OldFileDataStore(const std::string& fname) : BaseUnencryptedFileDataStore(fname, "Build") {}
};

}  // namespace Slots
