/*
 * Damages the files of a Database in many ways, opens it again, and counts what is left. The first
 * fixture fills a book with three tables of 2000 rows and closes it, so each test starts from a
 * finished file and its copy. The second takes the file, log, index and copy of a book that is
 * still open, writes them under another name, and lets tests spoil one part before opening that.
 * Unreadable disks are played by replacing the read functions of the whole program, which look up
 * files in one shared set.
 */
#include <gtest/gtest.h>

#include <fcntl.h>
#include <sys/stat.h>
#include <sys/syscall.h>
#include <unistd.h>

#include <cerrno>
#include <chrono>
#include <cstdio>
#include <cstdlib>
#include <fstream>
#include <functional>
#include <map>
#include <random>
#include <thread>

#include "engine/storage/Files.h"
#include "services/storage/Database.h"
#include "tests/support/GameFolders.h"

// ---- A disk that cannot read the seventh page of some files ----

static std::set<ino_t> unreadable;

// The page covers the bytes 24576 to 28671, and a read is lost if it touches any of them. One of
// 4096 bytes at 20480 ends just before it and succeeds. Files are known by inode, so it does not
// matter by which path or descriptor they were opened, and a new file put in the place of an old
// one can be read. fstat comes last, so that other reads do not pay for it.
static bool IsLost(int file, off_t place, std::size_t count) {
    constexpr off_t kPage = 4096, kLost = 6 * kPage;
    struct stat about {};
    return !unreadable.empty() && place < kLost + kPage && place + off_t(count) > kLost &&
           fstat(file, &about) == 0 && unreadable.contains(about.st_ino);
}
// Fails just as the system's call does, with -1 and the reason in errno.
static ssize_t Fail() {
    errno = EIO;
    return -1;
}

// In place of the system's functions, also for SQLite.
extern "C" ssize_t read(int file, void* to, std::size_t count) {
    // A plain read has no place of its own, so the file's current position is asked for without
    // moving it. The real work goes through syscall, because calling read here would call this
    // function again.
    return IsLost(file, lseek(file, 0, SEEK_CUR), count) ? Fail() : syscall(SYS_read, file, to, count);
}
extern "C" ssize_t pread(int file, void* to, std::size_t count, off_t place) {
    return IsLost(file, place, count) ? Fail() : syscall(SYS_pread64, file, to, count, place);
}
// The same function under its other name, so that callers of either one meet the lost page.
extern "C" ssize_t pread64(int file, void* to, std::size_t count, off_t place) {
    return pread(file, to, count, place);
}

namespace Services {
namespace {

using Path = std::filesystem::path;

// Makes files unreadable for as long as it lives. Its end clears the whole set, so two of them
// must not overlap. The files have to exist already, since their inodes are taken at once. Where
// it is declared relative to a Database decides whether opening and closing meet the lost page
// too.
class LostSectors {
public:
    explicit LostSectors(const std::vector<Path>& files) {
        for (const Path& file : files) {
            struct stat about {};
            stat(file.c_str(), &about);
            unreadable.insert(about.st_ino);
        }
    }
    ~LostSectors() { unreadable.clear(); }
};

class DatabaseTest : public testing::Test {
protected:
    static constexpr int kRows = 2000, kPage = 4096;
    // No commas stand between the strings, so this is one step that makes three tables. SQLite
    // stores them differently: `wave` in the order of its text key, `tide` by number, and `buoy`
    // by number with an index beside it for the unique names.
    static constexpr const char* kSteps[] = {
        "CREATE TABLE wave (name TEXT PRIMARY KEY, height INTEGER) WITHOUT ROWID;"
        "CREATE TABLE tide (number INTEGER PRIMARY KEY, text TEXT);"
        "CREATE TABLE buoy (number INTEGER PRIMARY KEY, name TEXT UNIQUE)"};

    // All 6000 rows go in with one transaction. The book is closed when the constructor ends,
    // before a test touches the file.
    DatabaseTest() {
        Database book(_book, kSteps);
        Transaction transaction(book);
        for (int row = 0; row < kRows; ++row) {
            book.Prepare("INSERT INTO wave VALUES (?, ?)")("wave " + std::to_string(row), row).Run();
            book.Prepare("INSERT INTO tide VALUES (?, ?)")(row, std::string(100, 'x')).Run();
            book.Prepare("INSERT INTO buoy VALUES (?, ?)")(row, "buoy " + std::to_string(row)).Run();
        }
        transaction.Commit();
    }

    // The text is pasted behind FROM, so it may carry a condition as well, as in "wave WHERE
    // height = -1".
    static std::int64_t Count(Database& book, const char* table) {
        auto count = book.Prepare(std::string("SELECT count(*) FROM ") + table);
        count.Next();
        return count.Number(0);
    }

    Engine::GameFolders _folders;
    // Declared after `_folders`, so that the path is asked for once the test has its folders.
    const Path _book = Engine::Files::Persistent().PathOf("book.db");
};

TEST_F(DatabaseTest, DamageCostsNothingWithACopyAndLittleWithout) {
    const std::string sound = Engine::ReadFile(_book).value(),
                      copy = Engine::ReadFile(Engine::CopyOf(_book)).value();
    // Overwrites bytes without moving those behind them. If a text that was searched for is
    // missing, `place` is npos and replace throws, so no damage is left out silently.
    const auto with = [&](std::size_t place, const std::string& bytes) {
        return std::string(sound).replace(place, bytes.size(), bytes);
    };
    const auto zeros = [](std::size_t count) { return std::string(count, '\0'); };
    // Some entries rest on SQLite's format. Byte 16 begins the page size, so 4096, which is
    // 0x1000, becomes 0x1100 or 4352, which is no power of two. The definition of a table is
    // stored with its name and its table's name side by side, hence "wavewave", of which only the
    // first half is changed.
    const struct {
        const char* name;
        std::string bytes;
        int lost;  // the most rows that may be lost without a copy, of all tables together
    } kDamages[] = {
        {"its first letter", with(0, "X"), 0},
        {"the size of its pages", with(16, std::string("\x11", 1)), 0},
        {"all that tells where its tables are", with(0, zeros(512)), 0},
        {"a column's name", with(sound.find("height INTEGER"), "heighd"), 0},
        {"the definition of a table", with(sound.find("TABLE wave"), "TABHE"), 0},
        {"the name of a table", with(sound.find("wavewave"), "wale"), 0},
        {"an index", with(sound.find("buoy 7"), "buoy 8"), 1},
        {"a page within", with(20 * 4096, std::string(4096, 'x')), 300},
        {"its end", sound.substr(0, sound.size() - 10'000), 300},
    };
    // Each round writes both files anew from memory, so no damage adds to that of an earlier
    // round.
    for (const bool hasCopy : {true, false})
        for (const auto& [name, bytes, lost] : kDamages) {
            SCOPED_TRACE(std::string(name) + (hasCopy ? "" : ", without a copy"));
            Engine::ReplaceFile(_book, bytes);
            // Without a copy means an empty file here, not a missing one.
            Engine::ReplaceFile(Engine::CopyOf(_book), hasCopy ? copy : "");
            {
                Database book(_book, kSteps);
                EXPECT_TRUE(book.WasDamaged());
                const std::int64_t all = Count(book, "wave") + Count(book, "tide") + Count(book, "buoy");
                // With a copy all 6000 rows have to be there. Without one, a spoilt page may leave
                // 5700.
                EXPECT_GE(all, 3 * kRows - (hasCopy ? 0 : lost));
                // The damaged index may cost one row by the count above, but is not expected to be
                // reported as a loss. Only the two entries with 300 are.
                EXPECT_EQ(book.HasLostRows(), !hasCopy && lost > 1);
                // Matches no row. It asks whether the repaired book still takes a statement that
                // writes.
                book.Execute("UPDATE wave SET height = 0 WHERE name = 'none'");
            }
            const std::string aside = Engine::ReadFile(_book.string() + ".damaged").value();
            // The first page is left out of the comparison. EXPECT_TRUE keeps a failure from
            // printing both files whole.
            EXPECT_TRUE(aside.substr(kPage) == bytes.substr(kPage));
            // Otherwise the next round could read this file in place of its own.
            std::filesystem::remove(_book.string() + ".damaged");
        }
}

// A value that is damaged can still be read, and only the copy tells that it was another.
TEST_F(DatabaseTest, AChangeCountsUnlessItIsDamage) {
    // Opens the book anew for each question, since it is the opening that compares and repairs. A
    // missing row gives -1.
    const auto height = [&] {
        Database book(_book, kSteps);
        auto find = book.Prepare("SELECT height FROM wave WHERE name = 'wave 7'");
        return find.Next() ? find.Number(0) : -1;
    };
    std::string bytes = Engine::ReadFile(_book).value();
    // SQLite writes the values of a row back to back, and 7 takes one byte, so the height follows
    // the six letters of the name directly. "wave 70" does not match, as its next byte is the
    // digit.
    const std::size_t place = bytes.find("wave 7\7");
    ASSERT_NE(place, bytes.npos);
    bytes[place + 6] = 5;
    Engine::ReplaceFile(_book, bytes);
    EXPECT_EQ(height(), 7);

    // A proper change by another program differs from the copy as well, but has to win over it: 9
    // stays, where the damaged 5 went back to 7.
    std::system(
        ("sqlite3 " + _book.string() + " \"UPDATE wave SET height = 9 WHERE name = 'wave 7'\"").c_str());
    EXPECT_EQ(height(), 9);
}

TEST_F(DatabaseTest, APageThatTheDiskCannotReadIsDamageLikeAnyOther) {
    const Path copy = Engine::CopyOf(_book);
    // One unreadable file of the two costs nothing, since the other still has the page. Only when
    // both lack it may rows be missing, at most 300 of 6000.
    for (const auto& files : std::vector<std::vector<Path>>{{_book}, {copy}, {_book, copy}}) {
        const LostSectors lost(files);
        Database book(_book, kSteps);
        EXPECT_EQ(book.HasLostRows(), files.size() == 2);
        const std::int64_t all = Count(book, "wave") + Count(book, "tide") + Count(book, "buoy");
        EXPECT_GE(all, 3 * kRows - (files.size() == 2 ? 300 : 0));
    }
}

TEST_F(DatabaseTest, WhatOnlyTheCopyHasIsNotReplaced) {
    {
        // Opened while the disk is still sound, so the page is lost under a running book. `lost`
        // is declared later and ends first, so the book closes on a readable disk.
        Database book(_book, kSteps);
        const LostSectors lost({_book});
        book.Execute("DELETE FROM buoy");
        // The log cannot be emptied while the page is lost, so the deletion has to live on in it.
        EXPECT_FALSE(book.EmptyLog());
    }
    const LostSectors lost({_book});
    Database book(_book, kSteps);
    EXPECT_FALSE(book.HasLostRows());
    EXPECT_EQ(Count(book, "wave") + Count(book, "tide"), 2 * kRows);
    // Rows of `buoy` that came back from an older state would undo a deletion that had succeeded.
    EXPECT_EQ(Count(book, "buoy"), 0);
}

TEST_F(DatabaseTest, GivesWayToNothingThatLiesInItsPlace) {
    // The other book has the same tables but a single row in `tide`, so the count of 2000 below
    // tells whether its content was taken for the player's own.
    const Path other = _book.string() + "-other", log = _book.string() + "-wal";
    Database(other, kSteps).Execute("INSERT INTO tide VALUES (1, 'another player')");
    const std::function<void()> kObstacles[] = {
        [&] { std::filesystem::create_directory(_book); },
        [&] { std::filesystem::create_symlink("nowhere", _book); },
        [&] { std::filesystem::copy_file(other, _book); },
        [&] {},
    };
    // Every obstacle, even the empty one that leaves no file at all, has to be noticed and the
    // rows brought back. The remove takes away what the round before has left.
    for (const auto& appear : kObstacles) {
        std::filesystem::remove(_book);
        appear();
        Database book(_book, kSteps);
        EXPECT_TRUE(book.WasDamaged());
        EXPECT_EQ(Count(book, "tide"), kRows);
    }
    std::filesystem::create_directory(log);
    Database book(_book, kSteps);
    EXPECT_EQ(Count(book, "tide"), kRows);
}

// The disk has the copy by then, but neither the log nor the first note in the file.
TEST_F(DatabaseTest, APowerCutSoonAfterTheStartIsNoDamage) {
    const Path cut = _book.string() + "-cut";
    // Taken before the next opening, while the copy beside it is taken during that opening. The
    // pair is therefore an older file with a newer copy and no log.
    std::filesystem::copy_file(_book, cut);
    {
        Database book(_book, kSteps);
        std::filesystem::copy_file(Engine::CopyOf(_book), Engine::CopyOf(cut));
    }
    Database book(cut, kSteps);
    EXPECT_FALSE(book.WasDamaged());
    EXPECT_FALSE(std::filesystem::exists(cut.string() + ".damaged"));
    EXPECT_EQ(Count(book, "wave"), kRows);
}

// ---- A process that was killed leaves a log ----

class KilledBookTest : public DatabaseTest {
protected:
    // Sets 40 heights to -1, which no row had before, so counting that value tells how many
    // changes survived. Kill is called while the book is still open, in the middle of its work.
    KilledBookTest() {
        Database book(_book, kSteps);
        book.WaitForDisk(false);
        for (int row = 0; row < kChanges; ++row)
            book.Prepare("UPDATE wave SET height = -1 WHERE name = ?")("wave " + std::to_string(row)).Run();
        Kill();
    }
    // Reads the four parts as they lie on the disk, and throws if one is missing. Calling it again
    // replaces what the constructor had kept.
    void Kill() {  // as if it had happened now
        for (const char* part : {"", "-wal", "-shm", ".copy"})
            _sound[part] = Engine::ReadFile(_book.string() + part).value();
        Restore("", _sound.at(""));
    }
    // Writes all parts, with `bytes` in place of one of them. The empty name is the book itself,
    // so Restore("", _sound.at("")) damages nothing.
    void Restore(const std::string& damagedPart, const std::string& bytes) {
        for (const auto& [part, sound] : _sound)
            std::ofstream(_killed.string() + part) << (part == damagedPart ? bytes : sound);
    }
    // Opening may repair or change the files, so a test that wants the damaged state again has to
    // call Restore first. Whatever the damage, no row of `wave` may vanish, and a loss has to be
    // reported exactly when fewer than 40 changes are left.
    int Changed() {
        Database book(_killed, kSteps);
        EXPECT_EQ(Count(book, "wave"), kRows);
        const int changed = int(Count(book, "wave WHERE height = -1"));
        EXPECT_EQ(book.HasLostRows(), changed < kChanges);
        return changed;
    }

    static constexpr int kChanges = 40;
    const Path _killed = Engine::Files::Persistent().PathOf("killed.db");
    std::map<std::string, std::string> _sound;
};

TEST_F(KilledBookTest, ABitCostsAtMostWhatFollowsItInTheLog) {
    EXPECT_EQ(Changed(), kChanges);
    // The fixed seed makes each run damage the same bytes.
    std::mt19937 chance{7};
    for (const char* part : {"", "-wal", ".copy"})
        for (int time = 0; time < 20; ++time) {
            std::string bytes = _sound.at(part);
            // Half of them among the first bytes, which say how to read the others.
            const std::size_t place = chance() % (time % 2 == 0 ? 100 : bytes.size());
            // The shift is done before the exclusive or, so exactly one of the eight bits flips
            // and the byte is sure to differ.
            bytes[place] = char(bytes[place] ^ 1 << chance() % 8);
            SCOPED_TRACE("byte " + std::to_string(place) + " of the part \"" + part + '"');
            Restore(part, bytes);
            const int changed = Changed();
            // The file and its copy stand in for each other. A damaged log has no second source,
            // so there only the checks within Changed apply.
            if (part != std::string_view("-wal")) EXPECT_EQ(changed, kChanges);
        }
}

TEST_F(KilledBookTest, APageThatTheDiskCannotReadCostsNoMoreThanThat) {
    for (const char* part : {"", ".copy", "-shm", "-wal"}) {
        SCOPED_TRACE(part);
        // Comes before LostSectors, which takes the inodes of the files that lie there at that
        // moment.
        Restore("", _sound.at(""));
        const LostSectors lost({_killed.string() + part});
        const int changed = Changed();
        if (part != std::string_view("-wal")) EXPECT_EQ(changed, kChanges);
    }
}

TEST_F(KilledBookTest, AnImportantChangeIsNotLeftToTheLog) {
    Database book(_book, kSteps);
    book.Execute("DELETE FROM buoy");
    Kill();
    // This book was opened without WaitForDisk(false), unlike the one in the constructor, so its
    // change has left the log by the time Execute returns.
    EXPECT_LE(_sound.at("-wal").size(), 1u);
    std::string bytes = _sound.at("");
    bytes[bytes.find("wave 7\7") + 6] = 5;  // a value, which can still be read
    Restore("", bytes);
    EXPECT_EQ(Changed(), kChanges);
}

TEST_F(KilledBookTest, AnotherProgramMayReadIt) {
    // When the last program closes a book, SQLite moves the log into the file and deletes it. The
    // 40 changes then have to be found in the file alone.
    std::system(("sqlite3 " + _killed.string() + " 'SELECT count(*) FROM tide'").c_str());
    EXPECT_FALSE(std::filesystem::exists(_killed.string() + "-wal"));
    EXPECT_EQ(Changed(), kChanges);
}

// With an old index of its own it would write the wrong pages into the book if it is the last to close it.
TEST_F(KilledBookTest, AnotherProgramThatHasItOpenSeesWhatIsNew) {
    const Path answer = _killed.string() + "-answer";
    std::FILE* const program = popen(("sqlite3 " + _killed.string()).c_str(), "w");
    // Asks the program through its input and waits for the answer in a file, for up to 1000 times
    // 10 milliseconds. The old answer is removed first, so it cannot be taken for the new one, and
    // without the flush the question might stay in our buffer. -1 means that no answer came.
    const auto buoys = [&] {
        std::filesystem::remove(answer);
        std::fprintf(program, ".once %s\nSELECT count(*) FROM buoy;\n", answer.c_str());
        std::fflush(program);
        for (int tries = 0; tries < 1000; ++tries) {
            const std::string text = Engine::ReadFile(answer).value_or("");
            if (!text.empty()) return std::stoi(text);
            std::this_thread::sleep_for(std::chrono::milliseconds(10));
        }
        return -1;
    };
    // The first question makes the program open the book before we do, so it holds an index from
    // before our recovery.
    EXPECT_EQ(buoys(), kRows);
    Database book(_killed, kSteps);
    book.Execute("DELETE FROM buoy");
    EXPECT_EQ(buoys(), 0);
    // The program ends while our book is still open, so it is not the last to close it.
    pclose(program);
}

// Another program would take the book for closed without them, and clear away its log and the index.
TEST_F(KilledBookTest, OpenItKeepsItsLocks) {
    constexpr std::pair<const char*, off_t> kLocks[] = {{"", 0x40000002}, {"-shm", 128}};
    Database book(_killed, kSteps);
    // The locks have to outlast this too, so they are looked at only afterwards.
    book.EmptyLog();
    for (const auto& [part, place] : kLocks) {
        const int file = open((_killed.string() + part).c_str(), O_RDWR);
        struct flock lock {
            .l_type = F_WRLCK, .l_whence = SEEK_SET, .l_start = place, .l_len = 1, .l_pid = 0
        };
        // Asks whether a write lock would be possible, and gets back the lock that is in its way.
        // The kind that belongs to an open file also meets locks of our own process, which a plain
        // F_GETLK would not show.
        EXPECT_EQ(fcntl(file, F_OFD_GETLK, &lock), 0);
        EXPECT_EQ(lock.l_type, F_RDLCK) << part;
        // Closing any descriptor of a file drops the process's ordinary locks on it, so this must
        // not come before the check.
        close(file);
    }
}

TEST_F(KilledBookTest, ALargeUpgradeIsKept) {
    // The first step is the one the book has already taken, so opening it runs only the second.
    // That gives 2000 rows 3000 letters each, about six megabytes.
    static constexpr const char* kLater[] = {kSteps[0], "UPDATE tide SET text = printf('%.3000c', 'y')"};
    Database book(_book, kLater);
    book.WaitForDisk(false);
    book.Execute("DELETE FROM buoy");
    Kill();
    Database killed(_killed, kLater);
    EXPECT_FALSE(killed.HasLostRows());
    EXPECT_EQ(Count(killed, "tide WHERE length(text) = 3000"), kRows);
    EXPECT_EQ(Count(killed, "buoy"), 0);
}

TEST_F(KilledBookTest, AFileThatIsHalfWrittenDoesNotCount) {
    Database book(_book, kSteps);
    book.WaitForDisk(false);
    book.Execute("UPDATE tide SET text = printf('%.600c', 'y')");
    Kill();
    // Follows Kill, so `_sound` keeps the log with the change, while the file read next already
    // contains it. Half of that file then plays a write that was cut short.
    book.EmptyLog();
    const std::string file = Engine::ReadFile(_book).value();
    _sound.at("") = file.substr(0, file.size() / 2);
    for (const bool isLogSound : {true, false}) {
        // A sound log brings all 2000 long texts back. Cut to 4096 bytes it brings none, and the
        // rows have to return with their old texts and a reported loss.
        Restore("-wal", isLogSound ? _sound.at("-wal") : _sound.at("-wal").substr(0, kPage));
        Database killed(_killed, kSteps);
        EXPECT_EQ(Count(killed, "tide"), kRows);
        EXPECT_EQ(Count(killed, "tide WHERE length(text) = 600"), isLogSound ? kRows : 0);
        EXPECT_EQ(killed.HasLostRows(), !isLogSound);
    }
}

TEST_F(KilledBookTest, AChangeThatWasBrokenOffNeverWas) {
    const std::string& log = _sound.at("-wal");
    int before = -1;
    // The log grows by 7000 bytes a round, so the cuts fall at changing places within a change. A
    // longer log must never give fewer changes than a shorter one.
    for (std::size_t length = 0; length < log.size(); length += 7000) {
        Restore("-wal", log.substr(0, length));
        const int changed = Changed();
        EXPECT_GE(changed, before);
        before = std::max(before, changed);
    }
    // The loop stops short of the whole log, so not all 40 can be demanded.
    EXPECT_GT(before, kChanges / 2);
}

TEST_F(DatabaseTest, PutsRowsAsideWhereNothingOverwritesThem) {
    Database book(_book);
    // The first time, the heights 0, 1 and 2 go aside, and the second time only the new 'wave 1'.
    // That leaves 2000 - 3 + 1 - 1 + 1 = 1998 rows, and 3 + 1 = 4 aside. Two of those are called
    // 'wave 1', so 2 remain once they are deleted.
    for (int time = 0; time < 2; ++time) {
        book.PutRowsAside("wave", "height < ?", 3);
        book.Execute("INSERT INTO wave VALUES ('wave 1', 0)");
    }
    EXPECT_EQ(Count(book, "wave"), kRows - 2);
    EXPECT_EQ(Count(book, "damaged_wave_1"), 4);
    book.DeleteRowsAside("wave", "name = ?", "wave 1");
    EXPECT_EQ(Count(book, "damaged_wave_1"), 2);
}

TEST_F(DatabaseTest, ALogWithoutItsFileIsKept) {
    Engine::ReplaceFile(_book, "");
    std::filesystem::remove(Engine::CopyOf(_book));
    // With the file empty and the copy gone, nothing is left that this log could belong to. The
    // book starts empty, but the log has to be kept under another name.
    Engine::ReplaceFile(_book.string() + "-wal", "the latest changes");
    EXPECT_TRUE(Database(_book).WasEmpty());
    EXPECT_EQ(Engine::ReadFile(_book.string() + "-wal.damaged"), "the latest changes");
}

// Earlier versions of the game have left files that everybody can read. Their rights are corrected too.
TEST_F(DatabaseTest, IsForItsOwnerAlone) {
    const std::string old = _book.string() + ".damaged";
    Engine::ReplaceFile(old, "keys");
    for (const Path& file : {_book, Path(old)}) permissions(file, std::filesystem::perms(0644));
    Database book(_book), other(_book.string() + "2");
    book.Execute("DELETE FROM tide");
    int count = 0;
    for (const auto& entry : std::filesystem::directory_iterator(_book.parent_path()))
        if (++count; entry.is_regular_file())
            EXPECT_EQ(entry.status().permissions(), std::filesystem::perms(0600)) << entry.path();
    EXPECT_GE(count, 5) << "with their logs";
}

}  // namespace
}  // namespace Services
