#include "services/storage/BookFiles.h"

#include <sqlite3.h>
#include <unistd.h>

#include <cstring>
#include <memory>
#include <stdexcept>
#include <string_view>

#include "engine/object/Log.h"
#include "engine/storage/Cryptography.h"
#include "engine/storage/Files.h"

namespace Services {
namespace {

using Path = std::filesystem::path;

constexpr std::size_t kSum = 32;

// Empty if there is no copy, or if it is damaged.
std::string PagesInCopy(const Path& file) {
    std::string copy = Engine::ReadFile(Engine::CopyOf(file)).value_or("");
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

// Something else may lie in the place of a file: a folder, or a link that leads nowhere. A file that cannot
// be written is replaced. One that only another user may read is not damaged: it stays, and this throws.
bool ClearTheWay(const Path& path) {
    std::error_code ignored;
    if (!std::filesystem::exists(std::filesystem::symlink_status(path, ignored))) return false;
    const bool isFile = std::filesystem::is_regular_file(path, ignored);
    std::string content;
    if (isFile) {
        using enum std::filesystem::perms;
        std::filesystem::permissions(path, owner_read | owner_write, ignored);
        if (access(path.c_str(), R_OK | W_OK) == 0) return false;
        content = Engine::ReadFile(path).value();
    }
    Engine::PutAside(path);
    if (isFile) Engine::ReplaceFile(path, content);
    return !isFile;
}

}  // namespace

bool BookFiles::Mend() const {
    if (access(Engine::CopyOf(_file).c_str(), R_OK) != 0) ForgetCopy();  // another user has played here
    bool wasDamaged = false;
    for (const Path& path : {_file, Log(), IndexOfLog(), Engine::CopyOf(_file)})
        wasDamaged |= ClearTheWay(path);

    std::string copy = PagesInCopy(_file);
    const std::string file = Engine::ReadFile(_file).value_or("");
    const bool hasLog = std::filesystem::exists(Log()) && !std::filesystem::is_empty(Log());
    if (file == copy) return wasDamaged;
    if (copy.empty() || (!hasLog && IsAhead(file, copy))) {
        ForgetCopy();
        return wasDamaged;
    }
    if (hasLog) {  // a kill may have left the file half written
        copy.replace(kWaysAt, kMayHaveLog.size(), kMayHaveLog);
    } else {
        Engine::LogError(_file.filename().string() + " was damaged, and is restored from its copy");
        if (std::filesystem::exists(_file)) Engine::PutAside(_file);
        wasDamaged = true;
    }
    Engine::ReplaceFile(_file, copy);
    return wasDamaged;
}

int BookFiles::PagesInLog() const {
    constexpr std::size_t kHeader = 48, kPagesAt = 16;  // the header is there twice
    const std::string index = Engine::ReadFile(IndexOfLog()).value_or("");
    if (index.size() < 2 * kHeader || index.substr(0, kHeader) != index.substr(kHeader, kHeader)) return 0;
    std::int32_t pages = 0;
    std::memcpy(&pages, index.data() + kPagesAt, sizeof pages);
    return pages;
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

void BookFiles::WriteCopy(std::string pages) const {
    Engine::ReplaceFile(Engine::CopyOf(_file), pages += Engine::Sha256(pages));
}

void BookFiles::Copy(sqlite3& book) const try {
    WriteCopy(PagesOf(book));
} catch (...) {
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
