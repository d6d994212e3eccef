#include "services/storage/Database.h"

#include <stdexcept>

#include <sqlite3.h>

#include "engine/object/Log.h"
#include "engine/storage/Files.h"

namespace Services {
namespace {

struct DamagedFile : std::runtime_error {
    using runtime_error::runtime_error;
};

void Check(int result, sqlite3* database) {
    if (result == SQLITE_OK || result == SQLITE_DONE || result == SQLITE_ROW) return;
    if (result == SQLITE_NOTADB || result == SQLITE_CORRUPT) throw DamagedFile(sqlite3_errmsg(database));
    throw std::runtime_error(std::string("database: ") + sqlite3_errmsg(database));
}

}  // namespace

Database::Database(const std::filesystem::path& file) {
    if (file.has_parent_path()) std::filesystem::create_directories(file.parent_path());
    try {
        Open(file);
    } catch (const DamagedFile&) {
        // Its log has the latest changes: closing must neither pour it into the file nor remove it.
        sqlite3_db_config(_database.get(), SQLITE_DBCONFIG_NO_CKPT_ON_CLOSE, 1, nullptr);
        _database.reset();
        const std::string log = file.string() + "-wal";
        if (std::filesystem::exists(log) && !std::filesystem::is_empty(log)) Engine::PutAside(log);
        Engine::PutAside(file);
        std::filesystem::remove(file.string() + "-shm");  // only an index of the log
        _wasDamaged = true;
        Open(file);
    }
}

void Database::Open(const std::filesystem::path& file) {
    sqlite3* database = nullptr;
    const int result = sqlite3_open_v2(
        file.c_str(), &database, SQLITE_OPEN_READWRITE | SQLITE_OPEN_CREATE | SQLITE_OPEN_NOMUTEX, nullptr);
    _database.reset(database);
    Check(result, database);
    sqlite3_busy_timeout(database, 5000);
    // A commit is an append to a log, without waiting for the disk: it survives the process, and a power cut
    // takes whole transactions only.
    Execute("PRAGMA journal_mode = WAL");
    Execute("PRAGMA synchronous = NORMAL");
    auto check = Prepare("PRAGMA quick_check(1)");
    if (check.Next() && check.Text(0) != "ok") throw DamagedFile(std::string(check.Text(0)));
}

void Database::Upgrade(std::span<const char* const> steps) {
    const auto taken = [this] {
        auto version = Prepare("PRAGMA user_version");
        return std::size_t(version.Next() ? version.Number(0) : 0);
    }();
    if (taken > steps.size())
        throw std::runtime_error(std::string(sqlite3_db_filename(_database.get(), "main")) +
                                 " was written by a later version of the game");
    for (std::size_t step = taken; step < steps.size(); ++step) {
        Transaction transaction(*this);
        Execute(steps[step]);
        Execute("PRAGMA user_version = " + std::to_string(step + 1));
        transaction.Commit();
    }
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
