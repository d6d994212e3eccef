#pragma once

#include <filesystem>
#include <string>

struct sqlite3;

namespace Services {

// The files of a book: its pages, the log of what has changed last, and a copy of the pages. But for what the
// log has, file and copy are always alike. So whichever is damaged, the others still make the whole book.
//
// The copy ends with a checksum. It is renewed when the log has gone into the file, and when the book is
// closed. A program that changes the book without its copy leaves a mark in the file, as SQLite always does;
// its changes count.
class BookFiles {
public:
    explicit BookFiles(std::filesystem::path file) : _file(std::move(file)) {}

    const std::filesystem::path& File() const { return _file; }
    std::filesystem::path Log() const { return _file.string() + "-wal"; }
    std::filesystem::path IndexOfLog() const { return _file.string() + "-shm"; }

    // Puts right what the files tell about each other, before the book is opened. Answers whether anything
    // was damaged. The damaged files are kept beside it.
    bool Mend();

    // The log had more once. If it is damaged too much, its last changes are nowhere else.
    bool HasLostChanges() const { return _hasLostChanges; }

    bool HasTrueCopy() const { return _hasTrueCopy; }
    void Copy(sqlite3& book);  // never throws: the book can be used without a copy
    void ForgetCopy();         // an old one would bring back what is no longer true

    static std::string PagesOf(sqlite3& book);  // as they will be in the file

    void PutLogAside() const;
    void Remove() const;

private:
    bool MendLog();
    bool MendPages();
    std::filesystem::path CopyPath() const { return _file.string() + ".copy"; }

    std::filesystem::path _file;
    bool _hasTrueCopy = false, _hasLostChanges = false;
};

}  // namespace Services
