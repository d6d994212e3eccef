#include <gtest/gtest.h>

#include <fstream>

#include "engine/storage/Files.h"
#include "services/storage/Database.h"
#include "tests/support/GameFolders.h"

namespace Services {
namespace {

using Path = std::filesystem::path;

class DatabaseTest : public testing::Test {
protected:
    static constexpr int kRows = 2000;
    static constexpr const char* kSteps[] = {
        "CREATE TABLE wave (name TEXT PRIMARY KEY, height INTEGER) WITHOUT ROWID;"
        "CREATE TABLE tide (number INTEGER PRIMARY KEY, text TEXT)"};

    DatabaseTest() {
        Database book(_book);
        book.Upgrade(kSteps);
        Transaction transaction(book);
        for (int row = 0; row < kRows; ++row) {
            book.Prepare("INSERT INTO wave VALUES (?, ?)")("wave " + std::to_string(row), row).Run();
            book.Prepare("INSERT INTO tide VALUES (?, ?)")(row, std::string(100, 'x')).Run();
        }
        transaction.Commit();
    }

    static std::int64_t Count(Database& book, const char* table) {
        auto count = book.Prepare(std::string("SELECT count(*) FROM ") + table);
        count.Next();
        return count.Number(0);
    }

    Engine::GameFolders _folders;
    const Path _book = Engine::Files::Persistent().PathOf("book.db");
};

TEST_F(DatabaseTest, SavesEveryRowOfADamagedFileThatCanBeRead) {
    const std::string sound = Engine::ReadFile(_book).value();
    const auto with = [&](std::size_t place, const std::string& bytes) {
        return std::string(sound).replace(place, bytes.size(), bytes);
    };
    const struct {
        const char* name;
        std::string bytes;
        int lost;  // the most rows that may be lost, of both tables together
    } kDamages[] = {
        {"its first letter", with(0, "X"), 0},
        {"the size of its pages", with(16, std::string("\x11", 1)), 0},
        {"a page within", with(20 * 4096, std::string(4096, 'x')), 300},
        {"its end", sound.substr(0, sound.size() - 10'000), 300},
    };
    for (const auto& [name, bytes, lost] : kDamages) {
        SCOPED_TRACE(name);
        Engine::ReplaceFile(_book, bytes);
        Database book(_book);
        book.Upgrade(kSteps);
        EXPECT_TRUE(book.WasDamaged());
        EXPECT_GE(Count(book, "wave") + Count(book, "tide"), 2 * kRows - lost);
        EXPECT_EQ(Engine::ReadFile(_book.string() + ".damaged"), bytes);
        std::filesystem::remove(_book.string() + ".damaged");
    }
}

TEST_F(DatabaseTest, PutsRowsAsideWhereNothingOverwritesThem) {
    Database book(_book);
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
