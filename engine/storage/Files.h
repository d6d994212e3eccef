#pragma once

#include <cstdint>
#include <filesystem>
#include <functional>
#include <optional>
#include <string>
#include <string_view>

namespace Engine {

// One of the game's own folders. Files in it have relative names such as "LoggedSpins/spin_Harbour.txt". A
// name may come from outside: one that leads out of the folder is refused with an error.
class Folder {
public:
    explicit Folder(std::filesystem::path path) : _path(std::move(path)) {}

    const std::filesystem::path& Path() const { return _path; }
    std::filesystem::path PathOf(std::string_view name) const;
    Folder Below(std::string_view name) const { return Folder(PathOf(name)); }

    bool Has(std::string_view name) const;
    std::optional<std::string> Read(std::string_view name) const;  // none: there is no such file
    void Write(std::string_view name, std::string_view content) const;
    void WriteLater(std::string_view name, std::string content) const;  // see `ReplaceFileLater`
    void Append(std::string_view name, std::string_view content) const;
    void Delete(std::string_view name) const;  // a folder with everything in it
    void DeleteAll() const;                    // the folder itself as well; writing makes it anew

    std::uint64_t FreeSpace() const;  // in bytes, on the storage that holds the folder

private:
    std::filesystem::path _path;
};

namespace Files {

// Set once, by the application.
void SetFolders(const std::filesystem::path& persistent, const std::filesystem::path& cache);

const Folder& Persistent();  // what the player would miss
const Folder& Cache();       // what can be had again

// Writes what is still to be written later. False, with a line in the log, if the storage refuses; it is then
// tried again the next time.
bool FinishWriting();

}  // namespace Files

std::optional<std::string> ReadFile(const std::filesystem::path& path);

// Whoever reads the file finds the old content or the new one, whatever breaks off the writing. Only this
// user can read it.
void ReplaceFile(const std::filesystem::path& path, std::string_view content);

// The same on a worker, for it waits for the storage longer than a frame may take. Whoever reads the file
// through this header finds the new content at once; of several that follow each other closely, the last is
// written.
void ReplaceFileLater(const std::filesystem::path& path, std::string content);

// How every file is read that the game or a local service keeps for itself. `understand` takes the content,
// and throws if it makes no sense; it then has to leave what it fills as it was. Such a file, or one that
// cannot even be opened, is put aside and never deleted, and the game goes on without it. It throws nothing.
// Where the player's account is concerned, the answer says that he has to be told.
//
//     const auto found = ReadKeptFile(path, [&](const std::string& text) { _people = ParsePeople(text); });
//     if (found == KeptFile::kDamaged) TellPlayer();
//
// Rows of a database: services/storage/Database.h.
enum class KeptFile { kNone, kRead, kDamaged };
KeptFile ReadKeptFile(const std::filesystem::path& path,
                      const std::function<void(const std::string&)>& understand);

// The same for a small file that the player cannot do without: a copy lies beside it, and one of the two may
// be damaged or gone. `isWhole` tells that both are there; otherwise whoever reads it writes it again, and
// its copy, too.
KeptFile ReadKeptTwice(const std::filesystem::path& path,
                       const std::function<void(const std::string&)>& understand, bool& isWhole);
std::filesystem::path CopyOf(std::filesystem::path path);

// Renames a damaged file to "NAME.damaged", so that nothing overwrites what may still be saved from it. The
// new name is logged.
void PutAside(const std::filesystem::path& path);

// For a player who wants to be forgotten: what was put aside may tell who he is. Also in the folders below.
void DeleteWhatWasPutAside(const std::filesystem::path& folder);

}  // namespace Engine
