#include <sqlite3.h>

#include "engine/object/Log.h"
#include "engine/storage/Files.h"
#include "services/storage/Database.h"

// Replaces a damaged file by a new one with all rows that can still be read. The damaged file stays beside
// it, unchanged and with its log.
namespace Services {
namespace {

using Path = std::filesystem::path;

Path LogOf(const Path& file) { return file.string() + "-wal"; }
Path IndexOf(const Path& file) { return file.string() + "-shm"; }  // the index of the log
Path SuccessorOf(const Path& file) { return file.string() + ".new"; }

void RemoveWithLog(const Path& file) {
    for (const Path& part : {file, LogOf(file), IndexOf(file)}) std::filesystem::remove(part);
}

std::string Quoted(std::string_view name) {
    std::string quoted;
    for (const char letter : name) quoted += letter == '"' ? std::string("\"\"") : std::string(1, letter);
    return '"' + quoted + '"';
}

// Without its first bytes, nothing of a file can be read. They are the same in all our files, so they can be
// restored.
void MendHeader(const Path& file) {
    constexpr std::size_t kPage = 4096;
    constexpr std::string_view kStart("SQLite format 3\0\x10\0\2\2\0@  ", 24);   // pages of 4 KB, with a log
    constexpr std::string_view kFormat("\0\0\0\4\0\0\0\0\0\0\0\0\0\0\0\1", 16);  // texts are in UTF-8
    constexpr std::size_t kLengthAt = 28, kFormatAt = 44;
    std::string bytes = Engine::ReadFile(file).value();
    if (bytes.size() < kPage) return;
    bytes.replace(0, kStart.size(), kStart);
    bytes.replace(kLengthAt, 4, 4, '\0');  // 0 lets the real length of the file count, which may be shorter
    bytes.replace(kFormatAt, kFormat.size(), kFormat);
    Engine::ReplaceFile(file, bytes);
}

}  // namespace

void Database::Replace(const Path& file) {
    const Path copy = file.string() + ".copy", successor = SuccessorOf(file);
    RemoveWithLog(copy);
    RemoveWithLog(successor);
    std::filesystem::copy_file(file, copy);
    if (std::filesystem::exists(LogOf(file))) std::filesystem::copy_file(LogOf(file), LogOf(copy));
    MendHeader(copy);
    Engine::ReplaceFile(successor, "");  // makes it readable for its owner alone
    {
        Database rescued, damaged;
        rescued.Connect(successor);
        damaged.Connect(copy);
        rescued.TakeTables(damaged);
    }
    RemoveWithLog(copy);
    Engine::PutAside(file);
    EndReplacing(file);
}

// The damaged file is moved away only when its successor is complete. If that was interrupted, this finishes
// it.
bool Database::EndReplacing(const Path& file) {
    if (std::filesystem::exists(file) || !std::filesystem::exists(SuccessorOf(file))) return false;
    PutLogAside(file);
    std::filesystem::rename(SuccessorOf(file), file);
    return true;
}

void Database::PutLogAside(const Path& file) {
    const Path log = LogOf(file);
    if (std::filesystem::exists(log) && !std::filesystem::is_empty(log)) Engine::PutAside(log);
    std::filesystem::remove(log);
    std::filesystem::remove(IndexOf(file));
}

void Database::TakeTables(Database& damaged) {
    std::vector<std::string> tables;
    std::string making;
    try {
        auto schema = damaged.Prepare(
            "SELECT name, sql FROM sqlite_schema WHERE type = 'table' AND name NOT LIKE 'sqlite_%'");
        while (schema.Next()) {
            tables.emplace_back(schema.Text(0));
            making += std::string(schema.Text(1)) + ";";
        }
        making += "PRAGMA user_version = " + std::to_string(damaged.Version());
    } catch (const DamagedFile& damage) {
        return Engine::LogError(std::string("nothing of it can be read: ") + damage.what());
    }
    Transaction transaction(*this);
    Execute(making);
    for (const std::string& table : tables) TakeRows(damaged, table);
    transaction.Commit();
}

// Reads the table from both ends, up to the pages that cannot be read.
void Database::TakeRows(Database& damaged, const std::string& table) {
    if (TakeRowsInOrder(damaged, table, "")) return;
    std::string backwards;
    auto keys = Prepare("SELECT name FROM pragma_table_info(?) WHERE pk > 0 ORDER BY pk");
    for (keys(table); keys.Next();)
        backwards += (backwards.empty() ? " ORDER BY " : ", ") + Quoted(keys.Text(0)) + " DESC";
    if (!backwards.empty()) TakeRowsInOrder(damaged, table, backwards);
}

bool Database::TakeRowsInOrder(Database& damaged, const std::string& table, const std::string& order) try {
    auto from = damaged.Prepare("SELECT * FROM " + Quoted(table) + order);
    const int columns = sqlite3_column_count(from._statement.get());
    std::string places = "?";
    for (int column = 1; column < columns; ++column) places += ", ?";
    auto to = Prepare("INSERT OR IGNORE INTO " + Quoted(table) + " VALUES (" + places + ")");
    while (from.Next()) {
        for (int column = 0; column < columns; ++column)
            sqlite3_bind_value(to._statement.get(), column + 1,
                               sqlite3_column_value(from._statement.get(), column));
        to.Run();
    }
    return true;
} catch (const DamagedFile&) {
    return false;
}

}  // namespace Services
