#include "engine/storage/Files.h"

#include <fcntl.h>
#include <unistd.h>

#include <array>
#include <cerrno>
#include <mutex>
#include <system_error>

#include "engine/object/Log.h"

namespace Engine {
namespace {

std::optional<Folder> persistentFolder, cacheFolder;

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
        std::string content;
        std::size_t length = 0;
        while (true) {
            content.resize(std::max<std::size_t>(content.size() * 2, 4096));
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
            content.remove_prefix(count);
        }
    }
    void Flush() {
        if (fsync(_file) < 0) ThrowLastError("cannot write", _path);
    }

private:
    const std::filesystem::path& _path;
    int _file;
};

// Two threads that write one file at once share the name of the new file.
std::mutex& WritersOf(const std::filesystem::path& path) {
    static std::array<std::mutex, 16> mutexes;
    return mutexes[hash_value(path) % mutexes.size()];
}

}  // namespace

std::optional<std::string> ReadFile(const std::filesystem::path& path) {
    if (!std::filesystem::exists(path)) return std::nullopt;
    return OpenFile(path, O_RDONLY).Read();
}

void ReplaceFile(const std::filesystem::path& path, std::string_view content) {
    const std::lock_guard lock(WritersOf(path));
    std::filesystem::create_directories(path.parent_path());
    std::filesystem::path beside = path;
    beside += ".new";
    try {
        OpenFile file(beside, O_WRONLY | O_CREAT | O_TRUNC);
        file.Write(content);
        file.Flush();
    } catch (...) {
        std::error_code ignored;
        std::filesystem::remove(beside, ignored);  // a full storage needs the space
        throw;
    }
    std::filesystem::rename(beside, path);
    OpenFile(path.parent_path(), O_RDONLY | O_DIRECTORY).Flush();
}

void PutAside(const std::filesystem::path& path) {
    std::filesystem::path aside;
    for (int number = 1; number == 1 || std::filesystem::exists(aside); ++number) {
        aside = path;
        aside += ".damaged" + (number == 1 ? std::string() : std::to_string(number));
    }
    std::filesystem::rename(path, aside);
    LogError("a damaged file was put aside as " + aside.string());
}

// ---- The game's own folders ----

std::filesystem::path Folder::PathOf(std::string_view name) const {
    const std::filesystem::path relative(name);
    bool staysInside = !name.empty() && relative.is_relative() && name.find('\0') == name.npos;
    for (const std::filesystem::path& part : relative) staysInside &= part != ".." && part != ".";
    if (!staysInside)
        throw std::invalid_argument("\"" + std::string(name) + "\" is no name of a file in here");
    return _path / relative;
}

bool Folder::Has(std::string_view name) const { return std::filesystem::exists(PathOf(name)); }
std::optional<std::string> Folder::Read(std::string_view name) const { return ReadFile(PathOf(name)); }
void Folder::Write(std::string_view name, std::string_view content) const {
    ReplaceFile(PathOf(name), content);
}

void Folder::Append(std::string_view name, std::string_view content) const {
    const std::filesystem::path path = PathOf(name);
    std::filesystem::create_directories(path.parent_path());
    OpenFile(path, O_WRONLY | O_CREAT | O_APPEND).Write(content);
}

void Folder::Delete(std::string_view name) const { std::filesystem::remove_all(PathOf(name)); }
void Folder::DeleteAll() const { std::filesystem::remove_all(_path); }

std::uint64_t Folder::FreeSpace() const {
    std::filesystem::create_directories(_path);
    return std::filesystem::space(_path).available;
}

namespace Files {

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

}  // namespace Files
}  // namespace Engine
