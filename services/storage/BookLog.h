#pragma once

#include <cstdint>
#include <set>
#include <string>
#include <string_view>
#include <vector>

namespace Services {

// The log of a book: SQLite appends each page there that a transaction has changed, and moves it into the
// file later. It reads a log up to the first wrong checksum, so one damaged bit costs everything behind it.
// Here the damaged page alone is put right, or left out if a later one takes its place.
class BookLog {
public:
    explicit BookLog(std::string_view bytes);

    const std::set<std::uint32_t>& Pages() const { return _pages; }  // the pages that it brings, from 1
    bool IsDamaged() const { return _length > _lengthForSqlite; }    // it has more than SQLite would read
    std::size_t Length() const { return _length; }                   // of all whole transactions, in frames
    std::string Mended() const;

private:
    using Sum = std::pair<std::uint32_t, std::uint32_t>;
    struct Frame {
        std::string content;  // the number of the page, the length of the book after a commit, and the page
        std::string salt;     // the same in all frames of a log, and another one in the log before
        Sum sum;              // of all that the log has up to here
        bool isLost = false;

        std::uint32_t Page() const;
        bool EndsTransaction() const;
    };

    static Sum SumOf(std::string_view bytes, Sum before);
    static bool PutRight(std::string& content, Sum before, Sum after);
    void Read(std::string_view header);
    void EndBeforeLoss();

    std::vector<Frame> _frames;
    std::string _salt;
    std::size_t _length = 0, _lengthForSqlite = 0;
    std::set<std::uint32_t> _pages;
};

}  // namespace Services
