#pragma once

#include <cstdint>
#include <filesystem>
#include <functional>
#include <optional>
#include <string>
#include <string_view>

namespace Engine {

// A folder of the game. Files in it have relative names such as "LoggedSpins/spin_Harbour.txt". Names may
// come from outside, so all functions throw if a name leads out of the folder.
class Folder {
public:
    explicit Folder(std::filesystem::path path) : _path(std::move(path)) {}

    const std::filesystem::path& Path() const { return _path; }
    std::filesystem::path PathOf(std::string_view name) const;
    Folder Below(std::string_view name) const { return Folder(PathOf(name)); }

    bool Has(std::string_view name) const;
    std::optional<std::string> Read(std::string_view name) const;  // no value if there is no such file
    void Write(std::string_view name, std::string_view content) const;
    void WriteLater(std::string_view name, std::string content) const;  // see `ReplaceFileLater`
    void Append(std::string_view name, std::string_view content) const;
    void Delete(std::string_view name) const;  // also deletes folders, with everything in them
    void DeleteAll() const;                    // also deletes this folder; writing makes it again

    std::uint64_t FreeSpace() const;  // in bytes, on the storage of the folder

private:
    std::filesystem::path _path;
};

namespace Files {

// Called once by the application.
void SetFolders(const std::filesystem::path& persistent, const std::filesystem::path& cache);

const Folder& Persistent();  // for files that must not be lost
const Folder& Cache();       // for files that can be downloaded or made again

// Writes everything that `WriteLater` and `ReplaceFileLater` have not written yet. If this fails, it is
// logged, tried again the next time, and the answer is false.
bool FinishWriting();

}  // namespace Files

std::optional<std::string> ReadFile(const std::filesystem::path& path);

// Writes a file so that it has either the old or the new content, even if the program or the power ends
// meanwhile. Only this user can read the file.
void ReplaceFile(const std::filesystem::path& path, std::string_view content);

// Does the same on a worker, because the storage may take longer than a frame. Functions of this header read
// the new content at once. If a file is written several times in a row, only the last content may be written.
void ReplaceFileLater(const std::filesystem::path& path, std::string content);

// Reads a file that the game or a local service has written for itself. `understand` takes the content, and
// throws if it is damaged; until then it must not change anything. A file that is damaged or cannot be opened
// is put aside, and the game goes on without it. Never throws. If the account has lost something by it, the
// caller has to tell the player.
//
//     const auto found = ReadKeptFile(path, [&](const std::string& text) { _people = ParsePeople(text); });
//     if (found == KeptFile::kDamaged) TellPlayer();
//
// For databases see services/storage/Database.h.
enum class KeptFile { kNone, kRead, kDamaged };
KeptFile ReadKeptFile(const std::filesystem::path& path,
                      const std::function<void(const std::string&)>& understand);

// Reads a small and important file that has a copy beside it. One of the two may be damaged or missing.
// `isWhole` is then set to false, and the caller should write both again.
KeptFile ReadKeptTwice(const std::filesystem::path& path,
                       const std::function<void(const std::string&)>& understand, bool& isWhole);
std::filesystem::path CopyOf(std::filesystem::path path);

// Renames a damaged file to "NAME.damaged", so that it is not overwritten and may still be repaired. Logs the
// new name.
void PutAside(const std::filesystem::path& path);

// Deletes all files in the folder, and in those below, that were put aside. Used when players have their data
// deleted, because they may contain some.
void DeleteWhatWasPutAside(const std::filesystem::path& folder);

}  // namespace Engine
