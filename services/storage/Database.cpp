#include "services/storage/Database.h"

#include <algorithm>
#include <fstream>
#include <stdexcept>

#include <sqlite3.h>

#include "engine/object/Log.h"
#include "engine/storage/Files.h"

namespace Services {
namespace {

void Check(int result, sqlite3* database) {
    if (result == SQLITE_OK || result == SQLITE_DONE || result == SQLITE_ROW) return;
    const std::string reason = std::string("database: ") + sqlite3_errmsg(database);
    // SQLITE_ERROR counts, too: the statement is valid, so the tables of the file must be damaged.
    const bool isDamage = result == SQLITE_NOTADB || result == SQLITE_CORRUPT || result == SQLITE_ERROR;
    if (isDamage) throw DamagedFile(reason);
    const int kind = result & 0xff;
    if (kind == SQLITE_READONLY || kind == SQLITE_CANTOPEN || kind == SQLITE_PERM)
        throw std::filesystem::filesystem_error(reason, sqlite3_db_filename(database, "main"),
                                                std::make_error_code(std::errc::permission_denied));
    throw std::runtime_error(reason);
}

// The file has keys in it, like its log and the files that were put aside. Earlier versions of the game let
// all users read them.
void KeepToOwner(const std::filesystem::path& file) {
    using enum std::filesystem::perms;
    const std::string name = file.filename();
    const auto folder = file.has_parent_path() ? file.parent_path() : std::filesystem::path(".");
    Engine::Folder(folder).Append(name, "");  // makes the file readable for its owner alone
    std::error_code notOurs;
    for (const auto& entry : std::filesystem::directory_iterator(folder))
        if (entry.is_regular_file() && entry.path().filename().string().starts_with(name))
            std::filesystem::permissions(entry, owner_read | owner_write, notOurs);
}

}  // namespace

Database::Database(const std::filesystem::path& file, Steps steps) : _files(file) {
    _wasDamaged = _files.Mend();
    KeepToOwner(file);
    _wasEmpty = std::filesystem::is_empty(file);
    if (_wasEmpty) _files.PutLogAside();  // SQLite would delete it
    try {
        Open(steps);
    } catch (const DamagedFile& damage) {
        Engine::LogError(file.filename().string() + " is damaged: " + damage.what());
        _wasDamaged = true;
        Rescue(steps);
        Open(steps);
    }
    _isBook = true;
}

Database::Database(AsItIs, const std::filesystem::path& file, Steps steps) : _files(file) {
    Connect();
    Upgrade(steps);
}

// A closed book has no log. Then SQLite counts each change that is made without the game. If somebody else
// has the book open, too, the log stays.
Database::~Database() {
    if (!_isBook) return;
    constexpr const char* kDeleteLog = "PRAGMA synchronous = OFF; PRAGMA journal_mode = DELETE";
    sqlite3_busy_timeout(_database.get(), 0);
    if (!EmptyLog()) return;  // copy and log are the book
    sqlite3_exec(_database.get(), kDeleteLog, nullptr, nullptr, nullptr);
    _files.Copy(*_database);  // the first page has changed
}

void Database::Connect() {
    sqlite3* database = nullptr;
    const int result =
        sqlite3_open_v2(_files.File().c_str(), &database,
                        SQLITE_OPEN_READWRITE | SQLITE_OPEN_CREATE | SQLITE_OPEN_NOMUTEX, nullptr);
    _database.reset(database);
    Check(result, database);
    sqlite3_busy_timeout(database, 5000);
    sqlite3_db_config(database, SQLITE_DBCONFIG_NO_CKPT_ON_CLOSE, 1, nullptr);  // see `EmptyLog`
}

void Database::Open(Steps steps) {
    Connect();
    Version();  // SQLite reads the log now, up to the first damage
    int pages = -1;
    sqlite3_wal_checkpoint_v2(_database.get(), nullptr, SQLITE_CHECKPOINT_PASSIVE, &pages, nullptr);
    _hasLostRows |= pages >= 0 && pages < _files.PagesInLog();
    CheckPages();
    BeginLog();
    EmptyLog();
    Upgrade(steps);
    if (!std::ranges::includes(Definitions(), Database(AsItIs(), ":memory:", steps).Definitions()))
        throw DamagedFile("the definition of a table has changed");
    WaitForDisk(true);
}

void Database::BeginLog() {
    Execute("PRAGMA synchronous = OFF");   // nobody relies on the next change
    Execute("PRAGMA journal_mode = WAL");  // a commit is an append to a log, and survives the process
    WaitForDisk(false);
    const auto committed = [](void* self, sqlite3*, const char*, int pages) {
        constexpr int kLong = 1500;
        Database& book = *static_cast<Database*>(self);
        if (book._waitsForDisk || pages >= kLong) book.EmptyLog();
        return SQLITE_OK;
    };
    sqlite3_wal_hook(_database.get(), committed, this);  // in place of SQLite's own, which copies nothing
}

void Database::CheckPages() {
    auto check = Prepare("PRAGMA integrity_check(1)");
    if (check.Next() && check.Text(0) != "ok") throw DamagedFile(std::string(check.Text(0)));
}

// Of all tables and indices, but for those with rows that were put aside.
std::set<std::string> Database::Definitions() {
    std::set<std::string> definitions;
    auto all = Prepare(
        "SELECT type || name || replace(replace(coalesce(sql, ''), ' ', ''), char(10), '') "
        "FROM sqlite_schema WHERE name NOT GLOB 'damaged_*'");
    while (all.Next()) definitions.emplace(all.Text(0));
    return definitions;
}

// If somebody else still reads the log, or the disk is full, the log stays as it is. So it does if the disk
// cannot read a part of the file any more, because only the copy has that then.
bool Database::EmptyLog() {
    if (!BookFiles::IsReadable(*_database)) return false;
    int pages = -1, moved = -1;
    const int result =
        sqlite3_wal_checkpoint_v2(_database.get(), nullptr, SQLITE_CHECKPOINT_PASSIVE, &pages, &moved);
    if (result != SQLITE_OK || moved < pages) return false;
    if (pages < 0) return true;  // SQLite can keep no log on this disk
    _files.Copy(*_database);
    sqlite3_wal_checkpoint_v2(_database.get(), nullptr, SQLITE_CHECKPOINT_TRUNCATE, nullptr, nullptr);
    // An empty one counts as none, because earlier games have emptied it before they renewed the copy.
    std::ofstream(_files.Log(), std::ios::app) << '\0';
    return true;
}

void Database::Shrink() {
    const bool hasMuchToGive =
        Prepare("SELECT 1 FROM pragma_freelist_count WHERE freelist_count > 1000").Next();
    if (!hasMuchToGive) return;
    Execute("VACUUM");
    EmptyLog();
}

void Database::WaitForDisk(bool doesWait) {
    _waitsForDisk = doesWait;
    Execute(doesWait ? "PRAGMA synchronous = FULL" : "PRAGMA synchronous = NORMAL");
}

std::size_t Database::Version() {
    auto version = Prepare("PRAGMA user_version");
    return version.Next() ? std::size_t(version.Number(0)) : 0;
}

void Database::Upgrade(Steps steps) {
    if (steps.empty()) return;
    const std::size_t taken = Version();
    if (taken > steps.size())
        throw LaterVersion(std::string(sqlite3_db_filename(_database.get(), "main")) +
                           " was written by a later version of the game");
    for (std::size_t step = taken; step < steps.size(); ++step) {
        Transaction transaction(*this);
        Execute(steps[step]);
        Execute("PRAGMA user_version = " + std::to_string(step + 1));
        transaction.Commit();
    }
}

// The name has the version, because later steps may change the columns of the table.
std::string Database::AsideOf(const std::string& table) {
    const std::string aside = "damaged_" + table + "_" + std::to_string(Version());
    Execute("CREATE TABLE IF NOT EXISTS " + aside + " AS SELECT * FROM " + table + " WHERE 0");
    return aside;
}

std::vector<std::string> Database::AllAsideOf(const std::string& table) {
    std::vector<std::string> names;
    auto find = Prepare("SELECT name FROM sqlite_schema WHERE name GLOB ?");
    for (find("damaged_" + table + "_*"); find.Next();) names.emplace_back(find.Text(0));
    return names;
}

void Database::Execute(std::string_view sql) {
    Check(sqlite3_exec(_database.get(), std::string(sql).c_str(), nullptr, nullptr, nullptr),
          _database.get());
}

void Database::Close::operator()(sqlite3* database) const { sqlite3_close_v2(database); }

Statement::Statement(sqlite3& database, std::string_view sql) {
    sqlite3_stmt* statement = nullptr;
    Check(sqlite3_prepare_v3(&database, sql.data(), int(sql.size()), SQLITE_PREPARE_PERSISTENT, &statement,
                             nullptr),
          &database);
    _statement.reset(statement);
}

void Statement::Finalize::operator()(sqlite3_stmt* statement) const { sqlite3_finalize(statement); }

void Statement::Reset() { sqlite3_reset(_statement.get()); }

void Statement::Bind(int index, std::int64_t number) {
    Check(sqlite3_bind_int64(_statement.get(), index, number), sqlite3_db_handle(_statement.get()));
}
void Statement::Bind(int index, std::string_view text) {
    Check(sqlite3_bind_text(_statement.get(), index, text.data(), int(text.size()), SQLITE_TRANSIENT),
          sqlite3_db_handle(_statement.get()));
}

bool Statement::Next() {
    const int result = sqlite3_step(_statement.get());
    if (result == SQLITE_ROW) return true;
    sqlite3_reset(_statement.get());
    Check(result, sqlite3_db_handle(_statement.get()));
    return false;
}

void Statement::ForEachSound(const std::function<void()>& read) {
    while (Next()) try {
            read();
        } catch (const std::exception& damage) {
            Engine::LogError(std::string("a row cannot be read, and is passed over: ") + damage.what());
        }
}

std::int64_t Statement::Number(int column) const {
    if (sqlite3_column_type(_statement.get(), column) != SQLITE_INTEGER && !IsNull(column))
        throw std::runtime_error(std::string("database: no number in ") +
                                 sqlite3_column_name(_statement.get(), column));
    return sqlite3_column_int64(_statement.get(), column);
}
std::string_view Statement::Text(int column) const {
    const auto* text = reinterpret_cast<const char*>(sqlite3_column_text(_statement.get(), column));
    return {text ? text : "", std::size_t(sqlite3_column_bytes(_statement.get(), column))};
}
bool Statement::IsNull(int column) const {
    return sqlite3_column_type(_statement.get(), column) == SQLITE_NULL;
}

Transaction::Transaction(Database& database) : _database(database) { _database.Execute("BEGIN IMMEDIATE"); }

Transaction::~Transaction() {
    if (!_isOpen) return;
    try {
        _database.Execute("ROLLBACK");
    } catch (...) {
        Engine::LogCurrentException("undoing a transaction");
    }
}

void Transaction::Commit() {
    _database.Execute("COMMIT");
    _isOpen = false;
}

}  // namespace Services
