/*
 * Tests reading and writing in the game's folders, the preferences stored there, the treatment of
 * damaged files and the download cache. Content is written either at once or by the WorkerPool,
 * which is the way Preferences::Flush takes. Tests of the second way call RunInStep, so that
 * queued writes stay queued until WaitUntilIdle or FinishWriting lets them run. They switch that
 * mode off at the end because it belongs to the whole pool and not to the fixture. Files that
 * can't be understood are renamed, so the tests look for their content under the new names.
 */
#include "engine/storage/Files.h"

#include <sys/stat.h>

#include <thread>

#include "engine/app/Device.h"
#include "engine/storage/Cryptography.h"
#include "engine/storage/DownloadCache.h"
#include "engine/tasks/WorkerPool.h"
#include "tests/support/BrokenOff.h"
#include "tests/support/GameFolders.h"

namespace Engine {
namespace {

class FilesTest : public testing::Test {
protected:
    // Files::Persistent() is the folder "persistent" directly below this path, so a test can plant
    // a file beside it or in its place. Each test gets a new fixture.
    GameFolders _folders;
};

TEST_F(FilesTest, NamesFromOutsideStayInside) {
    // This file lies one level above the persistent folder, just where "../precious" would lead.
    Folder(_folders.Path()).Write("precious", "text");
    const Folder& folder = Files::Persistent();
    // Names such as "" and "a/.." stand for the folder itself, so Delete would take everything in
    // it. The last name needs its length, since a C string would end at the zero byte and turn
    // into "a".
    for (const std::string_view name : std::initializer_list<std::string_view>{
             "", ".", "..", "../precious", "a/../../precious", "/etc/passwd", "./..", "a/..",
             std::string_view("a\0b", 3)}) {
        EXPECT_THROW(folder.Read(name), std::invalid_argument) << name;
        EXPECT_THROW(folder.Write(name, "x"), std::invalid_argument) << name;
        EXPECT_THROW(folder.Append(name, "x"), std::invalid_argument) << name;
        EXPECT_THROW(folder.Delete(name), std::invalid_argument) << name;
    }
    EXPECT_EQ(Folder(_folders.Path()).Read("precious"), "text");
    // Only a whole part of the path that is "." or ".." is refused. Dots within a longer name are
    // ordinary letters.
    folder.Write("..spins/.hidden...", "fine");
    EXPECT_EQ(folder.Read("..spins/.hidden..."), "fine");
}

TEST_F(FilesTest, WritesAppendsAndDeletes) {
    const Folder& folder = Files::Persistent();
    EXPECT_EQ(folder.Read("log/a.txt"), std::nullopt);
    // Append creates the missing file, and the missing folder "log" with it.
    folder.Append("log/a.txt", "one ");
    folder.Append("log/a.txt", "two");
    EXPECT_EQ(folder.Read("log/a.txt"), "one two");
    const std::string big(300'000, 'x');
    folder.Write("log/a.txt", big);
    EXPECT_EQ(folder.Read("log/a.txt"), big);
    struct stat facts {};
    ASSERT_EQ(stat(folder.PathOf("log/a.txt").c_str(), &facts), 0);
    // The mask removes the bits for the file type. What remains lets the owner alone read and
    // write.
    EXPECT_EQ(facts.st_mode & 0777, 0600u);
    // Deleting a folder takes its content along, and deleting it a second time is not an error.
    folder.Delete("log");
    EXPECT_FALSE(folder.Has("log/a.txt"));
    folder.Delete("log");
    EXPECT_GT(folder.FreeSpace(), 0u);
}

TEST_F(FilesTest, AWriteThatBreaksOffLeavesTheOldContent) {
    const std::filesystem::path file = Files::Persistent().PathOf("record");
    const std::string before = "the old record", after = "a new record, somewhat longer";
    ReplaceFile(file, before);
    // Breaks the write off at each length from 0 to 28 of the 29 bytes. After each of them the
    // file must still hold the complete old record, not a mixture and not an empty file.
    for (int bytes = 0; bytes < int(after.size()); ++bytes) {
        ASSERT_TRUE(IsBrokenOffAfter(bytes, [&] { ReplaceFile(file, after); }));
        ASSERT_EQ(ReadFile(file), before);
    }
    // With room for all 29 bytes the write succeeds. This shows that the limit in the loop really
    // was what stopped it.
    ASSERT_FALSE(IsBrokenOffAfter(int(after.size()), [&] { ReplaceFile(file, after); }));
    EXPECT_EQ(ReadFile(file), after);
}

TEST_F(FilesTest, WritersOfOneFileDontMix) {
    const std::filesystem::path file = Files::Persistent().PathOf("shared");
    std::vector<std::thread> writers;
    for (const char letter : {'a', 'b', 'c', 'd'})
        writers.emplace_back([&, letter] {
            for (int i = 0; i < 20; ++i) ReplaceFile(file, std::string(5000, letter));
        });
    for (std::thread& writer : writers) writer.join();
    const std::string content = *ReadFile(file);
    // Which thread writes last is open, so the content is compared with its own first letter: 5000
    // equal letters mean that one whole write won.
    EXPECT_EQ(content, std::string(5000, content[0]));
}

TEST_F(FilesTest, EveryDamagedFileIsKept) {
    const Folder& folder = Files::Persistent();
    for (const char* content : {"first", "second", "third"}) {
        folder.Write("store", content);
        // The first file becomes "store.damaged", and later ones get a number from 2 upwards, so
        // no earlier copy is overwritten.
        PutAside(folder.PathOf("store"));
    }
    EXPECT_FALSE(folder.Has("store"));
    EXPECT_EQ(folder.Read("store.damaged"), "first");
    EXPECT_EQ(folder.Read("store.damaged3"), "third");
}

TEST_F(FilesTest, WhatCannotBeReadIsPutAsideAndTheGameGoesOn) {
    const Folder& folder = Files::Persistent();
    const auto path = folder.PathOf("numbers");
    int number = 0;
    // The callback reports damage by throwing, as std::stoi does for text without a number.
    // ReadKeptFile turns that into kDamaged and moves the file away.
    const auto read = [&] { return ReadKeptFile(path, [&](const auto& text) { number = std::stoi(text); }); };
    EXPECT_EQ(read(), KeptFile::kNone);
    folder.Write("numbers", "12");
    EXPECT_EQ(read(), KeptFile::kRead);

    folder.Write("numbers", "twelve");
    EXPECT_EQ(read(), KeptFile::kDamaged);
    // std::stoi throws before the assignment, so the last good value stays.
    EXPECT_EQ(number, 12);
    EXPECT_EQ(folder.Read("numbers.damaged"), "twelve");
    EXPECT_EQ(read(), KeptFile::kNone);

    std::filesystem::create_directory(path);  // a folder cannot be opened as a file
    EXPECT_EQ(read(), KeptFile::kDamaged);
    // This can only succeed because the folder of the same name has been moved out of the way.
    folder.Write("numbers", "13");
    EXPECT_EQ(read(), KeptFile::kRead);
}

TEST_F(FilesTest, PreferencesLastOnceTheyAreFlushed) {
    // The digits of this number without their sign exceed the largest 64-bit integer, so they
    // can't be read first and negated afterwards.
    constexpr std::int64_t kSmallest = std::numeric_limits<std::int64_t>::min();
    // JSON text has to be valid UTF-8, which this is not, yet the same bytes must come back.
    const std::string cut = "Zo\xc3";  // a name that was cut off within its last letter
    Preferences::SetInteger("coins", kSmallest);
    Preferences::SetFloat("volume", 0.1);
    Preferences::SetFloat("whole", 3);
    Preferences::SetText("name", cut);
    Preferences::Flush();
    // This change is never flushed, so Reload drops it and brings back the stored value.
    Preferences::SetInteger("coins", 1);
    Preferences::Reload();
    EXPECT_EQ(Preferences::GetInteger("coins"), kSmallest);
    EXPECT_EQ(Preferences::GetFloat("volume"), 0.1);
    EXPECT_EQ(Preferences::GetFloat("whole"), 3);
    EXPECT_EQ(Preferences::GetText("name"), cut);
    // A value of another type counts as missing and gives the default.
    EXPECT_EQ(Preferences::GetInteger("name", 7), 7);

    Preferences::Delete("coins");
    EXPECT_FALSE(Preferences::Has("coins"));
    Preferences::DeleteAll();
    Preferences::Flush();
    Preferences::Reload();
    EXPECT_FALSE(Preferences::Has("name"));
}

TEST_F(FilesTest, DamagedPreferencesArePutAside) {
    const Folder& folder = Files::Persistent();
    // The file is written before the first access to the preferences, because that access loads
    // it.
    folder.Write("preferences.json", R"({"coins": 12, "na)");
    EXPECT_EQ(Preferences::GetInteger("coins", 5), 5);
    Preferences::SetInteger("coins", 6);
    Preferences::Flush();
    EXPECT_EQ(folder.Read("preferences.json.damaged"), R"({"coins": 12, "na)");

    // This is valid JSON, but an array has no named values, so it is treated as damaged too.
    folder.Write("preferences.json", "[12]");
    Preferences::Reload();
    EXPECT_EQ(Preferences::GetInteger("coins", 5), 5);
    EXPECT_EQ(folder.Read("preferences.json.damaged2"), "[12]");
}

TEST_F(FilesTest, SettingsThatCannotBeOpenedKeepNobodyOut) {
    // Folders now stand where both files belong, so neither can be opened.
    for (const char* name : {"preferences.json", "device-id"})
        std::filesystem::create_directories(Files::Persistent().PathOf(name));
    EXPECT_EQ(Preferences::GetInteger("coins", 5), 5);
    const std::string id = Device().UniqueId();
    EXPECT_EQ(id.size(), 32u);
    EXPECT_EQ(Device().UniqueId(), id);

    // The length is still 32, but the third character is no hexadecimal digit. A check of the
    // length alone would accept this id.
    Files::Persistent().Write("device-id", "3f\xb3" + id.substr(3));
    const std::string next = Device().UniqueId();
    EXPECT_EQ(next.size(), 32u);
    EXPECT_NE(next, id);
}

TEST_F(FilesTest, PreferencesThatCannotBeSavedAreNotCalledSaved) {
    Folder(_folders.Path()).Write("persistent", "a file in place of the folder");
    Preferences::SetInteger("coins", 6);
    WorkerPool::RunInStep();
    Preferences::Flush();
    // Flush only queues the write. FinishWriting waits for it and reports that it failed, since no
    // folder can be made where a file lies.
    EXPECT_FALSE(Files::FinishWriting());
    EXPECT_EQ(LoggedProblems().size(), 1u);
    std::filesystem::remove(Files::Persistent().Path());
    // The failed content has been kept: with the obstacle gone it is written without another
    // Flush.
    EXPECT_TRUE(Files::FinishWriting());
    EXPECT_TRUE(std::filesystem::exists(Files::Persistent().PathOf("preferences.json")));
    WorkerPool::RunInStep(false);
}

TEST_F(FilesTest, PreferencesAreWrittenByAWorkerAndOnlyWhenChanged) {
    const auto file = Files::Persistent().PathOf("preferences.json");
    WorkerPool::RunInStep();
    // Setting 6 again is no change, so nothing is written although the file has been removed
    // meanwhile.
    for (const auto& [coins, isWritten] : {std::pair(6, true), {6, false}, {7, true}}) {
        Preferences::SetInteger("coins", coins);
        Preferences::Flush();
        // In step, no worker has started yet, so the file can't be there.
        EXPECT_FALSE(std::filesystem::exists(file));
        WorkerPool::WaitUntilIdle();
        // std::filesystem::remove tells whether there was a file, and clears the place for the
        // next round.
        EXPECT_EQ(std::filesystem::remove(file), isWritten) << coins;
    }
    WorkerPool::RunInStep(false);
}

TEST_F(FilesTest, WhatIsWrittenLaterNeverUndoesWhatCameAfterIt) {
    const Folder& folder = Files::Persistent();
    WorkerPool::RunInStep();
    // All three old contents are still queued when a later write, an immediate write and a
    // deletion overtake them.
    for (const char* name : {"later", "at once", "gone/file"}) folder.WriteLater(name, "old");
    folder.WriteLater("later", "new");
    folder.Write("at once", "new");
    folder.Delete("gone");
    // In the first look the answers must already take the queue into account. In the second, the
    // old writes must not have replaced the new content or brought the deleted folder back.
    for (int look = 0; look < 2; ++look) {  // before and after the workers have written it
        EXPECT_EQ(folder.Read("later"), "new");
        EXPECT_EQ(folder.Read("at once"), "new");
        EXPECT_FALSE(folder.Has("gone/file"));
        WorkerPool::WaitUntilIdle();
    }
    WorkerPool::RunInStep(false);
}

TEST_F(FilesTest, TheDownloadCacheKeepsOneSoundVersion) {
    const DownloadCache cache(Files::Cache().Below("bundles"));
    // The cache takes the first 32 digits of the SHA-256, which are 16 bytes.
    const auto hashOf = [](const char* content) { return Hexadecimal(Sha256(content)).substr(0, 32); };
    const std::string old = hashOf("old content"), current = hashOf("new content");
    EXPECT_EQ(cache.Find("harbour", current), std::nullopt);
    cache.Store("harbour", old, "old content");
    cache.Store("harbour", current, "new content");
    cache.Store("store", hashOf("1234"), "1234");
    // Content that doesn't match its hash is refused, and the version stored before stays usable,
    // as the next lines show.
    EXPECT_THROW(cache.Store("harbour", current, "new contend"), std::runtime_error);
    EXPECT_EQ(cache.Find("harbour", old), std::nullopt);
    const auto found = cache.Find("harbour", current);
    ASSERT_TRUE(found);
    EXPECT_EQ(ReadFile(*found), "new content");
    // The old version of "harbour" no longer counts: 11 bytes of "new content" and 4 of "1234".
    EXPECT_EQ(cache.OccupiedBytes(), 15u);

    // The length stays at 11, so Find can notice this only by checking the content.
    ReplaceFile(*found, "new cantent");
    EXPECT_EQ(cache.Find("harbour", current), std::nullopt);
    cache.Store("harbour", current, "new content");
    EXPECT_TRUE(cache.Find("harbour", current));

    cache.Remove("harbour");
    EXPECT_EQ(cache.OccupiedBytes(), 4u);
    cache.Clear();
    EXPECT_EQ(cache.OccupiedBytes(), 0u);

    // A malformed hash gives another exception than content that doesn't match. The third has 32
    // characters but ends in g.
    for (const char* hash :
         {"", "0123", "0123456789abcdef0123456789abcdeg", "../../../../../../../../../../../a"})
        EXPECT_THROW(cache.Store("harbour", hash, "x"), std::invalid_argument) << hash;
    EXPECT_THROW(cache.Store("../harbour", current, "x"), std::invalid_argument);
}

}  // namespace
}  // namespace Engine
