#include "services/storage/Database.h"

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
    throw std::runtime_error(reason);
}

// The file has keys in it, like its log and the files that were put aside. Earlier versions of the game let
// all users read them.
void KeepToOwner(const std::filesystem::path& file) {
    using enum std::filesystem::perms;
    const std::string name = file.filename();
    const auto folder = file.has_parent_path() ? file.parent_path() : std::filesystem::path(".");
    Engine::Folder(folder).Append(name, "");  // makes the file readable for its owner alone
    for (const auto& entry : std::filesystem::directory_iterator(folder))
        if (entry.is_regular_file() && entry.path().filename().string().starts_with(name))
            std::filesystem::permissions(entry, owner_read | owner_write);
}

}  // namespace

Database::Database(const std::filesystem::path& file) {
    _wasDamaged = EndReplacing(file);
    if (std::filesystem::is_directory(file)) {
        Engine::PutAside(file);
        _wasDamaged = true;
    }
    KeepToOwner(file);
    _wasEmpty = std::filesystem::is_empty(file);
    if (_wasEmpty) PutLogAside(file);  // SQLite would delete it
    try {
        Open(file);
    } catch (const DamagedFile& damage) {
        Engine::LogError(file.filename().string() + " is damaged: " + damage.what());
        // The log has the latest changes. Closing must neither write them to the damaged file nor delete the
        // log.
        sqlite3_db_config(_database.get(), SQLITE_DBCONFIG_NO_CKPT_ON_CLOSE, 1, nullptr);
        _database.reset();
        Replace(file);
        _wasDamaged = true;
        Open(file);
    }
}

void Database::Connect(const std::filesystem::path& file) {
    sqlite3* database = nullptr;
    const int result = sqlite3_open_v2(
        file.c_str(), &database, SQLITE_OPEN_READWRITE | SQLITE_OPEN_CREATE | SQLITE_OPEN_NOMUTEX, nullptr);
    _database.reset(database);
    Check(result, database);
    sqlite3_busy_timeout(database, 5000);
}

void Database::Open(const std::filesystem::path& file) {
    Connect(file);
    Execute("PRAGMA journal_mode = WAL");  // a commit is an append to a log, and survives the process
    WaitForDisk(true);
    auto check = Prepare("PRAGMA quick_check(1)");
    if (check.Next() && check.Text(0) != "ok") throw DamagedFile(std::string(check.Text(0)));
}

void Database::WaitForDisk(bool doesWait) {
    Execute(doesWait ? "PRAGMA synchronous = FULL" : "PRAGMA synchronous = NORMAL");
}

std::size_t Database::Version() {
    auto version = Prepare("PRAGMA user_version");
    return version.Next() ? std::size_t(version.Number(0)) : 0;
}

void Database::Upgrade(std::span<const char* const> steps) {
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
