/*
 * Reads and replaces files on the disk, and keeps contents that wait for a worker in memory.
 * `ReplaceFileLater` puts a content into `unwritten` and posts `WriteUnwritten`, which writes it
 * and then drops it; `ReadFile` looks there first, so it can be ahead of the disk. Replacing a
 * file happens under its mutex from `WritersOf`, which is locked before the mutex inside
 * `unwritten`. `Folder` turns names into checked paths for these functions, and `SetFolders` must
 * run before `Persistent` or `Cache` is called.
 */
#include "engine/storage/Files.h"

#include <fcntl.h>
#include <sys/stat.h>
#include <unistd.h>

#include <array>
#include <cerrno>
#include <mutex>
#include <system_error>

#include "engine/object/Log.h"
#include "engine/tasks/WorkerPool.h"

namespace Engine {
namespace {

std::optional<Folder> persistentFolder, cacheFolder;

// Must directly follow the failed system call, because other calls may change `errno`.
[[noreturn]] void ThrowLastError(const char* action, const std::filesystem::path& path) {
    throw std::filesystem::filesystem_error(action, path, std::error_code(errno, std::generic_category()));
}

class OpenFile {
public:
    OpenFile(const std::filesystem::path& path, int flags) : _path(path) {
        do _file = open(path.c_str(), flags | O_CLOEXEC, S_IRUSR | S_IWUSR);
        while (_file < 0 && errno == EINTR);
        if (_file < 0) ThrowLastError("cannot open", path);
    }
    OpenFile(const OpenFile&) = delete;
    ~OpenFile() { close(_file); }

    std::string Read() {
        struct stat about {};
        fstat(_file, &about);  // a wrong size only costs time
        // One more than needed, so that the end is noticed without growing.
        std::string content(std::size_t(about.st_size) + 1, '\0');
        std::size_t length = 0;
        while (true) {
            // Reached when the file is longer than `fstat` told. With a told size of 0 the buffer
            // grows from 1 byte to 4096, then to 8192. A file of 10 bytes needs no growth: the
            // first read fills 10 of 11 bytes, and the second answers 0.
            if (length == content.size()) content.resize(std::max<std::size_t>(length * 2, 4096));
            while (length < content.size()) {
                const ssize_t count = read(_file, content.data() + length, content.size() - length);
                if (count < 0 && errno == EINTR) continue;
                if (count < 0) ThrowLastError("cannot read", _path);
                if (count == 0) {
                    content.resize(length);
                    return content;
                }
                length += count;
            }
        }
    }
    void Write(std::string_view content) {
        while (!content.empty()) {
            const ssize_t count = write(_file, content.data(), content.size());
            if (count < 0 && errno == EINTR) continue;
            if (count < 0) ThrowLastError("cannot write", _path);
            // One call may write only a part, so the loop goes on with what is left.
            content.remove_prefix(count);
        }
    }
    void Flush() {
        if (fsync(_file) < 0) ThrowLastError("cannot write", _path);
    }

private:
    // Only a reference, so the path must outlive this object. A temporary path is enough only if
    // the object is used within the same expression.
    const std::filesystem::path& _path;
    int _file;
};

// Threads that write the same file take turns, because they use the same name for the new file.
std::mutex& WritersOf(const std::filesystem::path& path) {
    static std::array<std::mutex, 16> mutexes;
    // Different paths may share a mutex and then wait for each other. A thread must therefore not
    // lock a second path while it holds one, because it could be the same mutex.
    return mutexes[hash_value(path) % mutexes.size()];
}

// Contents that are to be written later. They are kept here until they are in their files.
class Unwritten {
public:
    using Content = std::shared_ptr<const std::string>;

    void Put(const std::filesystem::path& path, std::string content) {
        const std::lock_guard lock(_mutex);
        _files[path] = std::make_shared<const std::string>(std::move(content));
    }
    Content Of(const std::filesystem::path& path) {
        const std::lock_guard lock(_mutex);
        const auto found = _files.find(path);
        return found == _files.end() ? nullptr : found->second;
    }
    // Does nothing if there is newer content.
    void Drop(const std::filesystem::path& path, const Content& content) {
        const std::lock_guard lock(_mutex);
        const auto found = _files.find(path);
        // Compares the pointers and not the texts: each `Put` makes a new string, so an equal text
        // that was put later still counts as newer. A null `content` matches nothing.
        if (found != _files.end() && found->second == content) _files.erase(found);
    }
    std::vector<std::filesystem::path> Below(const std::filesystem::path& top) {
        const std::lock_guard lock(_mutex);
        std::vector<std::filesystem::path> paths;
        // Compares whole parts of the paths: "a/b" covers "a/b" and "a/b/c", but not "a/bc". An
        // empty `top` covers everything.
        for (const auto& [path, content] : _files)
            if (std::ranges::mismatch(top, path).in1 == top.end()) paths.push_back(path);
        return paths;
    }

private:
    std::mutex _mutex;
    std::map<std::filesystem::path, Content> _files;
};
// Never deleted, because workers may still run when static objects are.
Unwritten& unwritten = *new Unwritten;

// The caller must hold the mutex of the path. The new content goes to "NAME.new" in the same
// folder, since a rename replaces a file in one step only within a file system. It is flushed
// before the rename, or the name could point to incomplete content after a power failure.
void Replace(const std::filesystem::path& path, std::string_view content) {
    std::filesystem::create_directories(path.parent_path());
    std::filesystem::path beside = path;
    beside += ".new";
    try {
        OpenFile file(beside, O_WRONLY | O_CREAT | O_TRUNC);
        file.Write(content);
        file.Flush();
    } catch (...) {
        // With an error code the removal does not throw, so the caller gets the exception that
        // stopped the writing.
        std::error_code ignored;
        std::filesystem::remove(beside, ignored);  // frees the space if the storage is full
        throw;
    }
    std::filesystem::rename(beside, path);
    // The rename is a change of the folder, so the folder is flushed too; otherwise a power
    // failure could bring the old file back.
    OpenFile(path.parent_path(), O_RDONLY | O_DIRECTORY).Flush();
}

bool WriteUnwritten(const std::filesystem::path& path) try {
    const std::lock_guard lock(WritersOf(path));
    // Looked up under the lock, so it is the latest content. If A and then B are put, the first
    // task may write B, and the second finds nothing to do. After a failure the content stays, so
    // that `FinishWriting` can try again.
    if (const auto content = unwritten.Of(path)) {
        Replace(path, *content);
        unwritten.Drop(path, content);
    }
    return true;
} catch (...) {
    LogCurrentException("saving " + path.filename().string());
    return false;
}

// Also drops contents that are still to be written there, because they would make the files again.
void Remove(const std::filesystem::path& top) {
    // Taking the lock waits for a worker that is writing the file just now, which could otherwise
    // make it again after the deletion.
    for (const auto& path : unwritten.Below(top)) {
        const std::lock_guard lock(WritersOf(path));
        unwritten.Drop(path, unwritten.Of(path));
    }
    std::filesystem::remove_all(top);
}

}  // namespace

std::optional<std::string> ReadFile(const std::filesystem::path& path) {
    // A content is dropped only after its file is in place, so a reader that finds nothing here
    // finds it on the disk.
    if (const auto content = unwritten.Of(path)) return *content;
    if (!std::filesystem::exists(path)) return std::nullopt;
    return OpenFile(path, O_RDONLY).Read();
}

void ReplaceFile(const std::filesystem::path& path, std::string_view content) {
    const std::lock_guard lock(WritersOf(path));
    // Remembered before writing, so that only this older content is dropped. One that is put
    // meanwhile is newer, and its own task writes it afterwards.
    const auto older = unwritten.Of(path);
    Replace(path, content);
    unwritten.Drop(path, older);
}

void ReplaceFileLater(const std::filesystem::path& path, std::string content) {
    unwritten.Put(path, std::move(content));
    WorkerPool::Post([path] { WriteUnwritten(path); });
}

constexpr std::string_view kAside = ".damaged";  // followed by a number if the name is taken

void PutAside(const std::filesystem::path& path) {
    std::filesystem::path aside;
    // The first pass always runs and tries "NAME.damaged"; while the last tried name exists,
    // "NAME.damaged2", "NAME.damaged3" and so on follow. Renaming onto an existing file would
    // replace it.
    for (int number = 1; number == 1 || std::filesystem::exists(aside); ++number) {
        aside = path;
        aside += std::string(kAside) + (number == 1 ? std::string() : std::to_string(number));
    }
    std::filesystem::rename(path, aside);
    LogError("a damaged file was put aside as " + aside.string());
}

void DeleteWhatWasPutAside(const std::filesystem::path& folder) {
    std::vector<std::filesystem::path> found;
    for (const auto& entry : std::filesystem::recursive_directory_iterator(folder)) {
        const std::string name = entry.path().filename();
        const std::size_t end = name.rfind(kAside);
        // Only digits may follow the ending: "a.damaged" and "a.damaged2" match, "a.damaged.copy"
        // does not.
        if (end != name.npos && name.find_first_not_of("0123456789", end + kAside.size()) == name.npos)
            found.push_back(entry.path());
    }
    for (const auto& path : found) std::filesystem::remove_all(path);
}

KeptFile ReadKeptFile(const std::filesystem::path& path,
                      const std::function<void(const std::string&)>& understand) {
    try {
        const std::optional<std::string> content = ReadFile(path);
        if (!content) return KeptFile::kNone;
        understand(*content);
        return KeptFile::kRead;
    } catch (...) {
        LogCurrentException("reading " + path.filename().string());
    }
    // Tried separately, so that the caller still learns of the damage if the renaming fails.
    try {
        PutAside(path);
    } catch (...) {
        LogCurrentException("putting " + path.filename().string() + " aside");
    }
    return KeptFile::kDamaged;
}

KeptFile ReadKeptTwice(const std::filesystem::path& path,
                       const std::function<void(const std::string&)>& understand, bool& isWhole) {
    std::string understood;
    const auto read = [&](const std::filesystem::path& file) {
        return ReadKeptFile(file, [&](const std::string& content) {
            understand(content);
            understood = content;
        });
    };
    isWhole = false;
    const KeptFile file = read(path);
    // The copy is only compared here, so `understand` does not run twice. A copy that is missing,
    // unreadable or different leaves `isWhole` false.
    if (file == KeptFile::kRead) {
        ReadKeptFile(CopyOf(path), [&](const std::string& copy) { isWhole = copy == understood; });
        return file;
    }
    const KeptFile copy = read(CopyOf(path));
    // A missing copy says nothing new, so the result of the first file counts. If the first is
    // damaged and the copy is readable, the answer is `kRead`, with `isWhole` still false.
    return copy == KeptFile::kNone ? file : copy;
}

std::filesystem::path CopyOf(std::filesystem::path path) { return path += ".copy"; }

// ---- The game's own folders ----

std::filesystem::path Folder::PathOf(std::string_view name) const {
    const std::filesystem::path relative(name);
    // Judges only the text of the name. "a/../b" is refused although it would end inside, and a
    // zero character because system calls would take it as the end of the name.
    bool staysInside = !name.empty() && relative.is_relative() && name.find('\0') == name.npos;
    for (const std::filesystem::path& part : relative) staysInside &= part != ".." && part != ".";
    if (!staysInside)
        throw std::invalid_argument("\"" + std::string(name) + "\" is no name of a file in here");
    return _path / relative;
}

bool Folder::Has(std::string_view name) const {
    return unwritten.Of(PathOf(name)) || std::filesystem::exists(PathOf(name));
}
std::optional<std::string> Folder::Read(std::string_view name) const { return ReadFile(PathOf(name)); }
void Folder::Write(std::string_view name, std::string_view content) const {
    ReplaceFile(PathOf(name), content);
}
void Folder::WriteLater(std::string_view name, std::string content) const {
    ReplaceFileLater(PathOf(name), std::move(content));
}

void Folder::Append(std::string_view name, std::string_view content) const {
    const std::filesystem::path path = PathOf(name);
    std::filesystem::create_directories(path.parent_path());
    // The system moves to the current end of the file before each write, so existing content is
    // not overwritten.
    OpenFile(path, O_WRONLY | O_CREAT | O_APPEND).Write(content);
}

void Folder::Delete(std::string_view name) const { Remove(PathOf(name)); }
void Folder::DeleteAll() const { Remove(_path); }

std::uint64_t Folder::FreeSpace() const {
    // The system tells the space only for an existing path, so this climbs to the nearest folder
    // that exists. An absolute path makes sure that the climb ends at the root.
    std::filesystem::path folder = std::filesystem::absolute(_path);
    std::error_code ignored;
    while (!std::filesystem::exists(folder, ignored)) folder = folder.parent_path();
    return std::filesystem::space(folder).available;
}

namespace Files {

// Made absolute, so that a later change of the working directory does not move the folders.
void SetFolders(const std::filesystem::path& persistent, const std::filesystem::path& cache) {
    persistentFolder = Folder(std::filesystem::absolute(persistent));
    cacheFolder = Folder(std::filesystem::absolute(cache));
}

static const Folder& Settled(const std::optional<Folder>& folder) {
    if (!folder) throw std::logic_error("the game's folders have not been set");
    return *folder;
}
const Folder& Persistent() { return Settled(persistentFolder); }
const Folder& Cache() { return Settled(cacheFolder); }

bool FinishWriting() {
    bool isAllWritten = true;
    // `&=` still calls the function after a failure, unlike `&&`, so one file that cannot be
    // written does not hold up the others.
    for (const auto& path : unwritten.Below({})) isAllWritten &= WriteUnwritten(path);
    return isAllWritten;
}

}  // namespace Files
}  // namespace Engine
