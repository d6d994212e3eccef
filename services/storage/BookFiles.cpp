#include "services/storage/BookFiles.h"

#include <sqlite3.h>
#include <unistd.h>

#include <algorithm>
#include <cstring>
#include <memory>
#include <set>
#include <stdexcept>
#include <string_view>

#include "engine/object/Log.h"
#include "engine/storage/Cryptography.h"
#include "engine/storage/Files.h"
#include "services/storage/BookLog.h"

namespace Services {
namespace {

using Path = std::filesystem::path;

constexpr std::size_t kPage = 4096, kSum = 32;

// What the first page says of the file itself. SQLite counts changes there, twice, and notes whether there is
// a log.
constexpr std::size_t kHeader = 100, kWaysAt = 18, kChangesAt = 24, kNameAt = 68, kChangesAgainAt = 92;
constexpr std::string_view kNoLog("\1\1", 2), kHasLog("\2\2", 2), kNoName("\0\0\0\0", 4);
constexpr std::string_view kStart("SQLite format 3\0\x10\0", kWaysAt);

std::string_view WaysOf(std::string_view pages) { return pages.substr(kWaysAt, 2); }
std::string_view ChangesOf(std::string_view pages) { return pages.substr(kChangesAt, 4); }
std::string_view NameOf(std::string_view pages) { return pages.substr(kNameAt, 4); }

// The first page without these marks.
std::string WithoutMarks(std::string_view page) {
    std::string rest(page);
    if (rest.size() < kHeader) return rest;
    rest.replace(kWaysAt, 2, kNoLog);
    rest.replace(kChangesAt, 4, kNoName);
    rest.erase(kChangesAgainAt, kHeader - kChangesAgainAt);
    return rest;
}

bool AreAlike(std::string_view file, std::string_view copy, const std::set<std::uint32_t>& pagesOfLog) {
    if (file.size() < kPage) return false;  // without its first page, its log does not count
    const std::size_t size = std::max(file.size(), copy.size());
    for (std::size_t at = 0, number = 1; at < size; at += kPage, ++number) {
        if (pagesOfLog.contains(std::uint32_t(number))) continue;
        const auto ofFile = file.substr(std::min(at, file.size()), kPage),
                   ofCopy = copy.substr(std::min(at, copy.size()), kPage);
        if (ofFile != ofCopy && (number > 1 || WithoutMarks(ofFile) != WithoutMarks(ofCopy))) return false;
    }
    return true;
}

// Another program has changed the book, and closed it again.
bool IsChangedElsewhere(std::string_view file, std::string_view copy) {
    if (file.size() < kHeader || !file.starts_with(kStart)) return false;
    const auto ways = WaysOf(file), name = NameOf(file);
    const bool isWhole =
        (ways == kNoLog || ways == kHasLog) && ChangesOf(file) == file.substr(kChangesAgainAt, 4);
    const bool isThisBook = name == kNoName || name == NameOf(copy);
    return isWhole && isThisBook && (ways == kHasLog || ChangesOf(file) != ChangesOf(copy));
}

// The index of a log begins with its length in frames. It is written twice, for readers who come in between.
std::size_t LengthIn(std::string_view index) {
    constexpr std::size_t kIndexHeader = 48, kLengthAt = 16;
    std::uint32_t length = 0;
    if (index.size() < 2 * kIndexHeader) return 0;
    if (index.substr(0, kIndexHeader) != index.substr(kIndexHeader, kIndexHeader)) return 0;
    std::memcpy(&length, index.data() + kLengthAt, sizeof length);
    return length;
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

bool BookFiles::Mend() {
    bool wasDamaged = false;
    for (const Path& path : {_file, Log(), IndexOfLog()}) wasDamaged |= ClearTheWay(path);
    if (access(CopyPath().c_str(), R_OK) != 0) ForgetCopy();  // another user has played here
    wasDamaged |= ClearTheWay(CopyPath());
    wasDamaged |= MendLog();
    wasDamaged |= MendPages();
    if (!_hasTrueCopy) ForgetCopy();
    return wasDamaged;
}

bool BookFiles::MendLog() {
    const BookLog log(Engine::ReadFile(Log()).value_or(""));
    _hasLostChanges = LengthIn(Engine::ReadFile(IndexOfLog()).value_or("")) > log.Length();
    if (!log.IsDamaged()) return false;
    Engine::PutAside(Log());
    std::filesystem::remove(IndexOfLog());
    Engine::ReplaceFile(Log(), log.Mended());
    return true;
}

bool BookFiles::MendPages() {
    const std::string kept = Engine::ReadFile(CopyPath()).value_or("");
    if (kept.size() < kHeader + kSum) return false;
    const std::string_view copy = std::string_view(kept).substr(0, kept.size() - kSum);
    const std::string file = Engine::ReadFile(_file).value_or("");
    const BookLog log(Engine::ReadFile(Log()).value_or(""));
    _hasTrueCopy = AreAlike(file, copy, log.Pages());
    if (_hasTrueCopy || (log.Pages().empty() && IsChangedElsewhere(file, copy))) return false;
    if (Engine::Sha256(copy) != kept.substr(copy.size())) return false;  // the copy itself is damaged

    std::string pages(copy);
    if (!log.Pages().empty()) pages.replace(kWaysAt, 2, kHasLog);
    if (std::filesystem::exists(_file)) Engine::PutAside(_file);
    Engine::ReplaceFile(_file, pages);
    Engine::LogError(_file.filename().string() + " was damaged, and is restored from its copy");
    return _hasTrueCopy = true;
}

std::string BookFiles::PagesOf(sqlite3& book) {
    sqlite3_int64 size = 0;
    const std::unique_ptr<unsigned char, decltype(&sqlite3_free)> pages(
        sqlite3_serialize(&book, "main", &size, 0), &sqlite3_free);
    if (!pages) throw std::runtime_error("the pages of a book cannot be read");
    std::string taken;
    taken.reserve(std::size_t(size) + kSum);  // for a copy
    return taken.assign(reinterpret_cast<const char*>(pages.get()), std::size_t(size));
}

void BookFiles::Copy(sqlite3& book) try {
    std::string pages = PagesOf(book);
    Engine::ReplaceFile(CopyPath(), pages += Engine::Sha256(pages));
    _hasTrueCopy = true;
} catch (...) {
    Engine::LogCurrentException("copying " + _file.filename().string());
    ForgetCopy();
}

void BookFiles::ForgetCopy() {
    std::error_code ignored;
    std::filesystem::remove(CopyPath(), ignored);
    _hasTrueCopy = false;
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
