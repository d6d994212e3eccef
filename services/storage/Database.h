#pragma once

#include <cstdint>
#include <filesystem>
#include <functional>
#include <memory>
#include <set>
#include <span>
#include <stdexcept>
#include <string>
#include <string_view>
#include <vector>

#include "services/storage/BookFiles.h"

struct sqlite3;
struct sqlite3_stmt;

namespace Services {

// A query or a change that is prepared once and used often. Values are bound and read in their order. A query
// that was not read to its last row stays open, and the log of the file grows as long. Let it go out of scope
// then.
class Statement {
public:
    template <class... Values>
    Statement& operator()(const Values&... values) {
        Reset();
        int index = 0;
        (Bind(++index, values), ...);
        return *this;
    }

    bool Next();  // goes to the next row; false if there is none
    void Run() {
        while (Next())
            ;
    }

    // Reads all rows. If `read` throws, the row is damaged and is skipped. It stays in the table; call
    // `PutRowsAside` before it is overwritten.
    void ForEachSound(const std::function<void()>& read);

    std::int64_t Number(int column) const;    // 0 for NULL; throws if it is no number
    std::string_view Text(int column) const;  // valid until the next row
    bool IsNull(int column) const;

private:
    friend class Database;
    Statement(sqlite3& database, std::string_view sql);
    void Reset();
    void Bind(int index, std::int64_t number);
    void Bind(int index, std::string_view text);

    struct Finalize {
        void operator()(sqlite3_stmt* statement) const;
    };
    std::unique_ptr<sqlite3_stmt, Finalize> _statement;
};

struct DamagedFile : std::runtime_error {
    using runtime_error::runtime_error;
};
struct LaterVersion : std::runtime_error {  // the file was written by a later version of the program
    using runtime_error::runtime_error;
};

// A file of tables, which only this user can read. Committed transactions survive if the process is killed;
// others are undone. All functions throw if they fail.
//
// Damage is put right when the file is opened, from its copy; `BookFiles` tells how. If there is none, a new
// file begins with all rows that can still be read, and the damaged one is put aside.
class Database {
public:
    // All changes of the tables since the first version. The file knows how many it has had, and gets the
    // others, each in a transaction. So never change a step; add new ones at the end.
    using Steps = std::span<const char* const>;

    // Throws `LaterVersion` if the file has had more steps. Without any, its tables are taken as they are.
    explicit Database(const std::filesystem::path& file, Steps steps = {});
    ~Database();
    Database(const Database&) = delete;

    bool WasDamaged() const { return _wasDamaged; }
    bool HasLostRows() const { return _hasLostRows; }  // nothing else had them
    bool WasEmpty() const { return _wasEmpty; }        // also true if there was no file

    // If true, as at first, `Commit` waits until the transaction is on the disk, and in the copy. If false,
    // it is much quicker, but a power cut or damage may undo the last transactions. Use this only if no other
    // file relies on them.
    void WaitForDisk(bool doesWait);

    // Moves the log into the file and its copy, where damage costs nothing. False if that is not possible
    // now.
    bool EmptyLog();

    // Deleted rows leave free pages, which new rows use. If there are many, the file becomes shorter, because
    // each start and each copy takes all of it.
    void Shrink();

    // Moves damaged rows into a table of their own, "damaged_TABLE_VERSION", where nothing overwrites them.
    template <class... Values>
    void PutRowsAside(const std::string& table, const std::string& condition, const Values&... values) {
        if (!Prepare("SELECT 1 FROM " + table + " WHERE " + condition)(values...).Next()) return;
        const std::string aside = AsideOf(table);
        Prepare("INSERT INTO " + aside + " SELECT * FROM " + table + " WHERE " + condition)(values...).Run();
        Prepare("DELETE FROM " + table + " WHERE " + condition)(values...).Run();
    }
    template <class... Values>
    void DeleteRowsAside(const std::string& table, const std::string& condition, const Values&... values) {
        for (const std::string& aside : AllAsideOf(table))  // used when players have their data deleted
            Prepare("DELETE FROM " + aside + " WHERE " + condition)(values...).Run();
    }

    Statement Prepare(std::string_view sql) { return {*_database, sql}; }
    void Execute(std::string_view sql);

private:
    struct AsItIs {};  // without looking for damage
    Database(AsItIs, const std::filesystem::path& file, Steps steps = {});

    void Connect();
    void Open(Steps steps);
    void BeginLog();
    void CheckPages();
    void Upgrade(Steps steps);
    std::size_t Version();
    std::set<std::string> Definitions();
    std::string AsideOf(const std::string& table);
    std::vector<std::string> AllAsideOf(const std::string& table);  // the tables that exist

    // ---- What is left of a damaged file: DatabaseRescue.cpp ----

    void Rescue(Steps steps);
    std::size_t StepsTaken(Steps steps);
    void PutDefinitionsRight(Database& model);
    bool TakeTables(Database& damaged, Steps steps);  // false if a part could not be read
    bool TakeRows(Database& damaged, const std::string& table);
    bool TakeRowsInOrder(Database& damaged, const std::string& table, const std::string& order);

    struct Close {
        void operator()(sqlite3* database) const;
    };
    BookFiles _files;
    std::unique_ptr<sqlite3, Close> _database;
    bool _isBook = false;  // and no part of a rescue
    bool _waitsForDisk = false;
    bool _wasDamaged = false, _hasLostRows = false, _wasEmpty = false;
};

// All changes until `Commit` are made together, or not at all.
class Transaction {
public:
    explicit Transaction(Database& database);
    ~Transaction();
    Transaction(const Transaction&) = delete;
    void Commit();

private:
    Database& _database;
    bool _isOpen = true;
};

}  // namespace Services
