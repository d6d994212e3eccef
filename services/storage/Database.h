#pragma once

#include <cstdint>
#include <filesystem>
#include <functional>
#include <memory>
#include <span>
#include <stdexcept>
#include <string>
#include <string_view>
#include <vector>

struct sqlite3;
struct sqlite3_stmt;

namespace Services {

// A question or a change that is prepared once and used often. Values are bound and read in their order. One
// that stops before its last row goes on reading, and meanwhile the file's log can only grow: so let it go
// out of scope.
class Statement {
public:
    template <class... Values>
    Statement& operator()(const Values&... values) {
        Reset();
        int index = 0;
        (Bind(++index, values), ...);
        return *this;
    }

    bool Next();  // the next row of the answer, if there is one
    void Run() { while (Next()); }

    // Reads all rows. One that `read` makes no sense of, and throws, is passed over: a damaged row costs
    // nothing but itself. It stays where it is; before something else takes its place, `PutRowsAside`.
    void ForEachSound(const std::function<void()>& read);

    std::int64_t Number(int column) const;    // throws if something else stands there; of nothing, 0
    std::string_view Text(int column) const;  // until the next row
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
struct LaterVersion : std::runtime_error {  // the file was written by a program that knows more
    using runtime_error::runtime_error;
};

// A file of tables, readable for this user alone. What a transaction has committed is there after the process
// was killed; what it has not is gone. Throws what goes wrong. A file that is damaged when it is opened is
// put aside, and a new one begins with all rows that could still be read.
class Database {
public:
    explicit Database(const std::filesystem::path& file);
    bool WasDamaged() const { return _wasDamaged; }
    bool WasEmpty() const { return _wasEmpty; }  // or there was no such file

    // Whether a transaction has reached the disk when it ends, as it does at first. Otherwise a power cut may
    // take the last ones, which is fine for what no other book relies on, and much quicker.
    void WaitForDisk(bool doesWait);

    // The steps by which its tables came to be what they are. The file knows how many it has taken, and takes
    // the others, each as a whole. So a step is never changed, and a new one comes last. Throws for a file of
    // a later program.
    void Upgrade(std::span<const char* const> steps);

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
        for (const std::string& aside : AllAsideOf(table))  // for a player who wants to be forgotten
            Prepare("DELETE FROM " + aside + " WHERE " + condition)(values...).Run();
    }

    Statement Prepare(std::string_view sql) { return {*_database, sql}; }
    void Execute(std::string_view sql);

private:
    Database() = default;
    void Connect(const std::filesystem::path& file);
    void Open(const std::filesystem::path& file);
    std::size_t Version();
    std::string AsideOf(const std::string& table);
    std::vector<std::string> AllAsideOf(const std::string& table);  // that were made so far

    // ---- What is left of a damaged file: DatabaseRescue.cpp ----

    static void Replace(const std::filesystem::path& file);
    static bool EndReplacing(const std::filesystem::path& file);  // false: there is nothing to end
    static void PutLogAside(const std::filesystem::path& file);
    void TakeTables(Database& damaged);
    void TakeRows(Database& damaged, const std::string& table);
    bool TakeRowsInOrder(Database& damaged, const std::string& table, const std::string& order);

    struct Close {
        void operator()(sqlite3* database) const;
    };
    std::unique_ptr<sqlite3, Close> _database;
    bool _wasDamaged = false, _wasEmpty = false;
};

// Everything until `Commit`, or nothing.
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
