#pragma once

#include <cstdint>
#include <filesystem>
#include <memory>
#include <span>
#include <string>
#include <string_view>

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

// A file of tables. What a transaction has committed is there after the process was killed; what it has not
// is gone. Throws what goes wrong. A file that is damaged when it is opened is put aside, and a new one
// begins.
class Database {
public:
    explicit Database(const std::filesystem::path& file);
    bool WasDamaged() const { return _wasDamaged; }

    // The steps by which its tables came to be what they are. The file knows how many it has taken, and takes
    // the others, each as a whole. So a step is never changed, and a new one comes last. Throws for a file of
    // a later program.
    void Upgrade(std::span<const char* const> steps);

    Statement Prepare(std::string_view sql) { return {*_database, sql}; }
    void Execute(std::string_view sql);

private:
    void Open(const std::filesystem::path& file);

    struct Close {
        void operator()(sqlite3* database) const;
    };
    std::unique_ptr<sqlite3, Close> _database;
    bool _wasDamaged = false;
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
