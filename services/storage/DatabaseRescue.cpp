#include <sqlite3.h>

#include <algorithm>

#include "engine/object/Log.h"
#include "engine/storage/Files.h"
#include "services/storage/Database.h"

// Replaces a damaged file that has no copy by a new one with all rows that can still be read. The damaged
// file stays beside it, with its log.
namespace Services {
namespace {

std::string Quoted(std::string_view name) {
    std::string quoted;
    for (const char letter : name) quoted += letter == '"' ? std::string("\"\"") : std::string(1, letter);
    return '"' + quoted + '"';
}

// Without the first page nothing of a file can be read. What it has to say, a new book says, too.
std::string WithFirstPage(std::string bytes, std::string_view newBook) {
    constexpr std::size_t kPage = 4096, kWaysAt = 18, kLengthAt = 28, kFormatAt = 44, kFormat = 16,
                          kTablesAt = 100;
    if (bytes.size() < kPage) return bytes;
    const bool hasTables = bytes[kTablesAt] == '\5' || bytes[kTablesAt] == '\r';
    if (!hasTables) bytes.replace(0, kPage, newBook.substr(0, kPage));
    bytes.replace(0, kLengthAt, newBook.substr(0, kLengthAt));
    bytes.replace(kWaysAt, 2, 2, '\2');    // there may be a log
    bytes.replace(kLengthAt, 4, 4, '\0');  // lets the real length of the file count, which may be shorter
    bytes.replace(kFormatAt, kFormat, newBook.substr(kFormatAt, kFormat));
    return bytes;
}

}  // namespace

void Database::Rescue(Steps steps) {
    _database.reset();  // leaves file and log as they are
    const BookFiles rest(_files.File().string() + ".rest");
    rest.Remove();
    const std::string newBook = BookFiles::PagesOf(*Database(AsItIs(), ":memory:", steps)._database);
    Engine::ReplaceFile(rest.File(), WithFirstPage(Engine::ReadFile(_files.File()).value(), newBook));
    if (std::filesystem::exists(_files.Log())) std::filesystem::copy_file(_files.Log(), rest.Log());

    Database damaged(AsItIs(), rest.File()), rescued(AsItIs(), ":memory:");
    _hasLostRows |= !rescued.TakeTables(damaged, steps);
    rest.Remove();
    _files.ReplaceBy(BookFiles::PagesOf(*rescued._database));
}

bool Database::TakeTables(Database& damaged, Steps steps) try {
    damaged.Execute("PRAGMA writable_schema = ON");  // reads the tables whose definitions are sound
    Upgrade(steps.first(damaged.StepsTaken(steps)));
    damaged.PutDefinitionsRight(*this);

    std::vector<std::pair<std::string, std::string>> tables;
    auto all = damaged.Prepare(
        "SELECT name, sql FROM sqlite_schema WHERE type = 'table' AND name NOT LIKE 'sqlite_%'");
    while (all.Next()) tables.emplace_back(all.Text(0), all.Text(1));

    bool isComplete = true;
    Transaction transaction(*this);
    for (const auto& [table, definition] : tables) try {
            const bool isKnown = Prepare("SELECT 1 FROM sqlite_schema WHERE name = ?")(table).Next();
            Execute(isKnown ? "DELETE FROM " + Quoted(table) : definition);  // the steps may have added rows
            isComplete &= TakeRows(damaged, table);
        } catch (const DamagedFile& damage) {
            Engine::LogError("the table " + table + " is lost: " + damage.what());
            isComplete = false;
        }
    transaction.Commit();
    return isComplete;
} catch (const DamagedFile& damage) {
    Engine::LogError(std::string("nothing of it can be read: ") + damage.what());
    return false;
}

// The number that the file tells may be damaged, too.
std::size_t Database::StepsTaken(Steps steps) {
    if (steps.empty()) return 0;
    const std::size_t told =
        std::clamp<std::size_t>(Version(), 1, steps.size());  // the first books tell none
    const auto fits = [&, own = Definitions()](std::size_t taken) {
        return Database(AsItIs(), ":memory:", steps.first(taken)).Definitions() == own;
    };
    std::size_t taken = fits(told) ? told : steps.size();
    while (taken > 0 && !fits(taken)) --taken;
    return taken > 0 ? taken : told;
}

// The tables of a book were made in the order of its steps.
void Database::PutDefinitionsRight(Database& model) {
    auto put = Prepare(
        "UPDATE sqlite_schema SET type = ?2, name = ?3, tbl_name = ?4, sql = nullif(?5, '') "
        "WHERE rowid = coalesce((SELECT rowid FROM sqlite_schema WHERE name = ?3), ?1)");
    auto known = model.Prepare("SELECT rowid, type, name, tbl_name, sql FROM sqlite_schema");
    while (known.Next())
        put(known.Number(0), known.Text(1), known.Text(2), known.Text(3), known.Text(4)).Run();
    Execute("PRAGMA writable_schema = RESET");
}

// Reads the table from both ends, up to the pages that cannot be read.
bool Database::TakeRows(Database& damaged, const std::string& table) {
    if (TakeRowsInOrder(damaged, table, "")) return true;
    std::string backwards;
    auto keys = Prepare("SELECT name FROM pragma_table_info(?) WHERE pk > 0 ORDER BY pk");
    for (keys(table); keys.Next();)
        backwards += (backwards.empty() ? " ORDER BY " : ", ") + Quoted(keys.Text(0)) + " DESC";
    if (!backwards.empty()) TakeRowsInOrder(damaged, table, backwards);
    return false;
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
