#include "services/storage/BookFiles.h"

#include <fcntl.h>
#include <sqlite3.h>
#include <unistd.h>

#include <algorithm>
#include <cerrno>
#include <chrono>
#include <cstring>
#include <memory>
#include <stdexcept>
#include <string_view>
#include <thread>
#include <tuple>

#include "engine/object/Log.h"
#include "engine/storage/Cryptography.h"
#include "engine/storage/Files.h"

namespace Services {
namespace {

using Path = std::filesystem::path;

constexpr std::size_t kSum = 32;

// Another program may read the book while the game starts. If it is the last one that closes it, it moves the
// log into the file and deletes it. While this object lives, it is not the last.
class HeldOpen {
public:
    explicit HeldOpen(const Path& file) : _file(open(file.c_str(), O_RDONLY | O_CLOEXEC)) {
        constexpr off_t kSharedLock = 0x40000002, kItsLength = 510;  // where SQLite locks a file
        struct flock lock {
            .l_type = F_RDLCK, .l_whence = SEEK_SET, .l_start = kSharedLock, .l_len = kItsLength, .l_pid = 0
        };
        for (int tries = 500; fcntl(_file, F_OFD_SETLK, &lock) != 0 && errno == EAGAIN && tries > 0; --tries)
            std::this_thread::sleep_for(std::chrono::milliseconds(10));
    }
    HeldOpen(const HeldOpen&) = delete;
    ~HeldOpen() { close(_file); }

private:
    int _file;  // negative if there is none
};

// The old file is kept, and its place on the disk with it.
void PutInItsPlace(const std::string& content, const Path& path) {
    const Path renewed = path.string() + ".renewed";
    Engine::ReplaceFile(renewed, content);  // before anything is put aside
    Engine::PutAside(path);
    std::filesystem::rename(renewed, path);
}

// Empty if there is no such file. What the disk cannot read any more becomes zeros, and counts like other
// damage. SQLite would give up the whole book.
std::string Read(const Path& path) try {
    return Engine::ReadFile(path).value_or("");
} catch (const std::filesystem::filesystem_error&) {
    const int file = open(path.c_str(), O_RDONLY | O_CLOEXEC);
    if (file < 0) throw;  // it belongs to another user
    Engine::LogCurrentException("reading " + path.filename().string());
    constexpr std::size_t kPage = 4096;
    std::string content(std::filesystem::file_size(path), '\0');
    for (std::size_t place = 0; place < content.size(); place += kPage)
        std::ignore = pread(file, &content[place], std::min(kPage, content.size() - place), off_t(place));
    close(file);
    PutInItsPlace(content, path);
    return content;
}

// Empty if there is no copy, or if it is damaged.
std::string PagesInCopy(const Path& file) {
    std::string copy = Read(Engine::CopyOf(file));
    if (copy.size() < kSum) return "";
    const std::string sum = copy.substr(copy.size() - kSum);
    copy.resize(copy.size() - kSum);
    return Engine::Sha256(copy) == sum ? copy : "";
}

// SQLite notes in the first page whether there may be a log, and counts changes there, twice.
constexpr std::size_t kHeader = 100, kWaysAt = 18, kChangesAt = 24, kChangesAgainAt = 92;
constexpr std::string_view kMayHaveLog = "\2\2";

// Whether a file without a log has changes that the copy lacks. Another program has made them, or a kill came
// while the book was closed. Those from a log may not be counted, but then the note is still there.
bool IsAhead(std::string_view file, std::string_view copy) {
    if (file.size() < kHeader || !file.starts_with(copy.substr(0, kWaysAt))) return false;
    const auto changes = file.substr(kChangesAt, 4), known = copy.substr(kChangesAt, 4);
    if (changes != file.substr(kChangesAgainAt, 4)) return false;  // it is damaged here
    return changes > known || (changes == known && file.substr(kWaysAt, 2) == kMayHaveLog);
}

// As after a power cut in the first minutes, when the disk does not know yet that the book was opened.
bool DiffersOnlyInNotes(std::string file, const std::string& copy) {
    if (file.size() != copy.size() || file.size() < kHeader) return false;
    for (const auto& [place, length] : {std::pair(kWaysAt, 2), {kChangesAt, 4}, {kChangesAgainAt, 8}})
        file.replace(place, std::size_t(length), copy, place, std::size_t(length));
    return file == copy;
}

// Something else may lie in the place of a file: a folder, or a link that leads nowhere. A file that cannot
// be written is replaced. One that only another user may read is not damaged: it stays, and this throws.
bool ClearTheWay(const Path& path) {
    std::error_code ignored;
    if (!std::filesystem::exists(std::filesystem::symlink_status(path, ignored))) return false;
    if (!std::filesystem::is_regular_file(path, ignored)) {
        Engine::PutAside(path);
        return true;
    }
    using enum std::filesystem::perms;
    std::filesystem::permissions(path, owner_read | owner_write, ignored);
    if (access(path.c_str(), R_OK | W_OK) != 0) PutInItsPlace(Engine::ReadFile(path).value(), path);
    return false;
}

// As the index of a log has it, twice.
int PagesNotedIn(const std::string& index) {
    constexpr std::size_t kLength = 48, kPagesAt = 16;
    if (index.size() < 2 * kLength || index.substr(0, kLength) != index.substr(kLength, kLength)) return 0;
    std::int32_t pages = 0;
    std::memcpy(&pages, index.data() + kPagesAt, sizeof pages);
    return pages;
}

}  // namespace

bool BookFiles::Mend() {
    if (access(Engine::CopyOf(_file).c_str(), R_OK) != 0) ForgetCopy();  // another user has played here
    bool wasDamaged = false;
    for (const Path& path : {_file, Log(), IndexOfLog(), Engine::CopyOf(_file)})
        wasDamaged |= ClearTheWay(path);

    const HeldOpen held(_file);
    std::string copy = PagesInCopy(_file);
    const std::string file = Read(_file);
    const bool hasLog = !Read(Log()).empty();
    _pagesInLog = PagesNotedIn(Read(IndexOfLog()));
    if (file == copy) return wasDamaged;
    if (copy.empty() || (!hasLog && IsAhead(file, copy))) {
        ForgetCopy();
        return wasDamaged;
    }
    if (hasLog) {  // a kill may have left the file half written
        copy.replace(kWaysAt, kMayHaveLog.size(), kMayHaveLog);
    } else if (!DiffersOnlyInNotes(file, copy)) {
        Engine::LogError(_file.filename().string() + " was damaged, and is restored from its copy");
        if (std::filesystem::exists(_file)) Engine::PutAside(_file);
        wasDamaged = true;
    }
    // The index tells how much of the log the old file has, and SQLite would believe it if another program
    // still has it open. With the same file both have to share it: a program that has an old index, and is
    // the last to close the book, writes the wrong pages into it.
    std::filesystem::remove(IndexOfLog());
    Engine::ReplaceFile(_file, copy);
    return wasDamaged;
}

std::string BookFiles::PagesOf(sqlite3& book) {
    sqlite3_int64 size = 0;
    const std::unique_ptr<unsigned char, decltype(&sqlite3_free)> pages(
        sqlite3_serialize(&book, "main", &size, 0), &sqlite3_free);
    if (!pages && size != 0) throw std::runtime_error("the pages of a book cannot be read");
    std::string taken;
    taken.reserve(std::size_t(size) + kSum);  // for a copy
    return taken.assign(reinterpret_cast<const char*>(pages.get()), std::size_t(size));
}

// Reads by SQLite's own descriptor: to close another one would drop SQLite's locks.
bool BookFiles::IsReadable(sqlite3& book) {
    sqlite3_file* file = nullptr;
    sqlite3_file_control(&book, "main", SQLITE_FCNTL_FILE_POINTER, &file);
    sqlite3_int64 size = 0;
    if (file->pMethods->xFileSize(file, &size) != SQLITE_OK) return false;
    std::string pages(std::size_t(size), '\0');
    return file->pMethods->xRead(file, pages.data(), int(size), 0) == SQLITE_OK;
}

void BookFiles::WriteCopy(std::string pages) const {
    Engine::ReplaceFile(Engine::CopyOf(_file), pages += Engine::Sha256(pages));
}

void BookFiles::Copy(sqlite3& book) const try { WriteCopy(PagesOf(book)); } catch (...) {
    Engine::LogCurrentException("copying " + _file.filename().string());
    ForgetCopy();
}

void BookFiles::ForgetCopy() const {
    std::error_code ignored;
    std::filesystem::remove(Engine::CopyOf(_file), ignored);
}

void BookFiles::ReplaceBy(const std::string& pages) const {
    WriteCopy(pages);  // before anything is put aside
    PutLogAside();
    Engine::PutAside(_file);
    Engine::ReplaceFile(_file, pages);
}

void BookFiles::PutLogAside() const {
    if (std::filesystem::exists(Log()) && !std::filesystem::is_empty(Log())) Engine::PutAside(Log());
    std::filesystem::remove(Log());
    std::filesystem::remove(IndexOfLog());
}

void BookFiles::Remove() const {
    for (const Path& path : {_file, Log(), IndexOfLog()}) std::filesystem::remove(path);
}

}  // namespace Services
