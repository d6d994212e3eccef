#pragma once

#include <filesystem>
#include <string>

struct sqlite3;

namespace Services {

// The files of a book:
//
//     accounts.db        its pages
//     accounts.db.copy   the same pages, with a checksum
//     accounts.db-wal    the log: all changes since, and accounts.db-shm, its index
//
// One rule holds at any moment: copy + log = book. Changes go into the log alone. `Database::EmptyLog` moves
// them into the file, renews the copy, and only then cuts the log. So a kill costs nothing, and neither does
// damage in the file or the copy. Damage in the log costs the changes behind it. A closed book has no log.
class BookFiles {
public:
    explicit BookFiles(std::filesystem::path file) : _file(std::move(file)) {}

    const std::filesystem::path& File() const { return _file; }
    std::filesystem::path Log() const { return _file.string() + "-wal"; }
    std::filesystem::path IndexOfLog() const { return _file.string() + "-shm"; }

    // Makes file and copy alike before the book is opened. Answers whether anything was damaged. The damaged
    // files are kept beside it.
    bool Mend();

    // As `Mend` has found its index. If there are fewer once SQLite has read the log, the log is damaged.
    int PagesInLog() const { return _pagesInLog; }

    static bool IsReadable(sqlite3& book);           // false if the disk has lost a part of the file
    static std::string PagesOf(sqlite3& book);       // as they will be in the file
    void Copy(sqlite3& book) const;                  // never throws: the book can be used without a copy
    void ReplaceBy(const std::string& pages) const;  // puts the old files aside
    void PutLogAside() const;
    void Remove() const;

private:
    void WriteCopy(std::string pages) const;
    void ForgetCopy() const;  // an old one would bring back what is no longer true

    std::filesystem::path _file;
    int _pagesInLog = 0;
};

}  // namespace Services
