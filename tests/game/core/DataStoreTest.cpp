/*
 * Checks the key-value stores in memory, in a plain file and in an encrypted file, and the secrets
 * that the encryption depends on. Values set through one store object are read back through
 * another, which takes the place of a restart. The encrypted store keeps a copy beside its file: a
 * damaged file is put aside and made anew from the copy, or the store starts empty if there is
 * none. Several tests therefore let the worker pool finish before they touch the files or open
 * them again.
 */
#include <gtest/gtest.h>

#include "engine/storage/Cryptography.h"
#include "engine/storage/Files.h"
#include "engine/tasks/WorkerPool.h"
#include "game/core/Errors.h"
#include "game/core/stores/DataStores.h"
#include "game/core/stores/PlatformStores.h"
#include "game/core/stores/Secrets.h"
#include "tests/support/BrokenOff.h"
#include "tests/support/GameFolders.h"

namespace Slots {
namespace {

using Engine::Files::Persistent;

constexpr auto kPackage = "com.quay.slots";
constexpr auto kFile = "data/data/com.quay.slots/files/encryptedData";

class DataStoreTest : public testing::Test {
protected:
    DataStoreTest() {
        // Fixed secrets give the same key and trailer in each test, so that files can be compared
        // with kForeignFile. The salt is 8 bytes in hexadecimal.
        Persistent().Write("secrets.json", R"({"dataStorePassword": "harbour-lights",
                                               "dataStoreSalt": "0102030405060708", "dataStoreMarker": "quay"})");
        ReloadSecrets();
    }
    // Runs before the member _folders is destroyed, so the test's folders still exist during the
    // reload.
    ~DataStoreTest() override { ReloadSecrets(); }

    Engine::GameFolders _folders;
};

// ---- Values ----

TEST_F(DataStoreTest, ConvertsBetweenKinds) {
    ApplicationMemoryDataStore store;
    store.Set("text", "abc");
    store.Set("true", " true ");
    store.Set("none", nullptr);
    store.Set("flag", true);
    store.Set("int", 7);
    store.Set("long", std::int64_t(5));
    store.Set("float", 0.1f);
    store.Set("double", 2.5);
    store.Set("huge", 1e300);
    EXPECT_EQ(store.GetInt("long"), 5);
    EXPECT_EQ(store.GetInt("double"), 2);
    EXPECT_EQ(store.GetLong("flag"), 1);
    EXPECT_EQ(store.GetFloat("float"), 0.1f);
    // The text is the shortest one that stands for this float. Widened to a double first, it would
    // read about 0.10000000149.
    EXPECT_EQ(store.GetString("float"), "0.1");
    EXPECT_EQ(store.GetString("flag"), "True");
    EXPECT_EQ(store.GetString("none"), "");
    EXPECT_EQ(store.GetDouble("none"), 0);
    EXPECT_TRUE(store.GetBool("true"));
    EXPECT_TRUE(store.GetBool("double"));
    EXPECT_THROW(store.GetInt("text"), InvalidCastError);
    EXPECT_THROW(store.GetInt("huge"), std::out_of_range);
    EXPECT_THROW(store.GetInt("missing"), KeyNotFoundError);
    // JSON has no form for infinity, and the value is refused as soon as it is set.
    EXPECT_THROW(store.Set("broken", std::numeric_limits<double>::infinity()), ArgumentError);
    store.Set("text", 3);
    EXPECT_EQ(store.GetInt("text"), 3);
    store.Remove("text");
    store.Remove("text");
    EXPECT_FALSE(store.Contains("text"));
}

// ---- The plain file ----

TEST_F(DataStoreTest, APlainStoreLastsAndClears) {
    const std::filesystem::path folder = _folders.Path() / "Build";
    // The byte C3 begins a two-byte UTF-8 letter, so this is not valid UTF-8. It must still come
    // back byte for byte.
    const std::string cut = "Zo\xc3";  // a name that was cut off within its last letter
    EditorApplicationFileDataStore store("data.txt", folder);
    store.Set("whole", 3.0);
    store.Set("int", 7);
    store.Set("name", cut);
    store.Remove("missing");
    {
        const EditorApplicationFileDataStore again("data.txt", folder);
        EXPECT_EQ(again.GetString("whole"), "3");
        EXPECT_EQ(again.GetInt("int"), 7);
        EXPECT_EQ(again.GetString("name"), cut);
    }
    // Clear deletes the file, and a second call finds nothing to delete. The values stay in
    // memory, so the next Set writes them all out again, the old 7 included.
    store.Clear();
    store.Clear();
    EXPECT_FALSE(std::filesystem::exists(folder / "data.txt"));
    EXPECT_EQ(store.GetInt("int"), 7);
    store.Set("more", 1);
    EXPECT_EQ(EditorApplicationFileDataStore("data.txt", folder).GetInt("int"), 7);

    Engine::ReplaceFile(folder / "data.txt", "");
    EXPECT_FALSE(EditorApplicationFileDataStore("data.txt", folder).Contains("int"));
}

// ---- The encrypted file ----

// Made from these values and the secrets above, with iconv and the openssl command.
const std::string kForeignFile = Engine::FromHexadecimal(
    "0c571de8cd1e931f98d8cbe89938a84deedc9b748f3ec49a1dabd278b2fc7dc9efbb45407606d5e430d87f11941a3b9f"
    "b8eba61c0c9fce13e427268eca04c2476cdfc8f27c332c03ad09c31b4e910bfb3988f7ad6a9060f8347154959197d64b"
    "ae21c21f2aabe5d3dc17d3424ff20bf2"
    "0f0e0d0c0b0a09080706050403020100"
    "2f260890dda607d8c2e53d8355e200814e024fa8");

// Each letter is followed by a zero byte, which is UTF-16 with the low byte first: "a" becomes 61
// 00. This holds for ASCII only.
std::string Utf16(std::string_view ascii) {
    std::string bytes;
    for (const char letter : ascii) bytes += {letter, '\0'};
    return bytes;
}

TEST_F(DataStoreTest, ReadsWhatAnotherToolHasEncrypted) {
    Persistent().Write(kFile, kForeignFile);
    for (int start = 0; start < 3; ++start) {  // the first start writes the file in today's form
        const AndroidApplicationFileDataStore store(kPackage);
        EXPECT_EQ(store.GetString("identity_record_v1"), "Zoë 🏮");
        EXPECT_EQ(store.GetInt("visits"), 7);
        Engine::WorkerPool::WaitUntilIdle();
    }
}

TEST_F(DataStoreTest, WhatAnEarlierGameHasWrittenSinceIsNewerThanTheCopy) {
    // Leaves a file and a copy that both hold 6. Only the file is replaced below, so the two
    // disagree when the store opens.
    AndroidApplicationFileDataStore(kPackage).Set("visits", 6);
    Engine::WorkerPool::WaitUntilIdle();
    Persistent().Write(kFile, kForeignFile);
    const AndroidApplicationFileDataStore store(kPackage);
    EXPECT_EQ(store.GetInt("visits"), 7);
    // A sound file that differs from the copy is no damage: nothing is put aside, and the copy is
    // brought up to date.
    EXPECT_FALSE(Persistent().Has(kFile + std::string(".damaged")));
    EXPECT_EQ(Persistent().Read(kFile), Persistent().Read(kFile + std::string(".copy")));
}

// With the same initialization vector, the same values must give the same bytes.
TEST_F(DataStoreTest, WritesWhatAnotherToolWouldRead) {
    AndroidApplicationFileDataStore store(kPackage);
    store.Set("identity_record_v1", "Zoë 🏮");
    store.Set("visits", 7);
    const std::string first = *Persistent().Read(kFile);
    store.Set("visits", 7);
    const std::string second = *Persistent().Read(kFile);
    ASSERT_EQ(first.size(), kForeignFile.size());
    EXPECT_NE(first.substr(0, 16), second.substr(0, 16));
    EXPECT_EQ(first.substr(first.size() - 20), kForeignFile.substr(kForeignFile.size() - 20));

    const std::string key = Engine::DeriveKey("harbour-lights", "\1\2\3\4\5\6\7\10", 300, 32);
    const auto open = [&](const std::string& file) {
        // A file is ciphertext, then 16 bytes of initialization vector, then a trailer of 20
        // bytes. The vector therefore starts 36 bytes before the end, and the ciphertext is what
        // comes before it.
        return Engine::DecryptAes(file.substr(0, file.size() - 36), key, file.substr(file.size() - 36, 16));
    };
    EXPECT_EQ(open(first), open(kForeignFile));
    EXPECT_EQ(open(second), open(kForeignFile));
}

TEST_F(DataStoreTest, AnEmptyStoreTakesOneBlock) {
    AndroidApplicationFileDataStore store(kPackage);
    EXPECT_FALSE(Persistent().Has(kFile));
    // Opening a new store writes nothing, but Remove saves even when the key is missing.
    store.Remove("missing");
    // One block of 16 bytes, the vector of 16 and the trailer of 20 make 52.
    EXPECT_EQ(Persistent().Read(kFile)->size(), 52u);
}

TEST_F(DataStoreTest, APlainFileIsReadAndEncryptedByTheNextChange) {
    Persistent().Write(kFile, Utf16("{\"a\": 1}"));
    AndroidApplicationFileDataStore store(kPackage);
    EXPECT_EQ(store.GetInt("a"), 1);
    store.Set("b", 2);
    EXPECT_TRUE(BaseEncryptedFileDataStore::IsDataEncrypted(*Persistent().Read(kFile)));
    EXPECT_EQ(AndroidApplicationFileDataStore(kPackage).GetInt("a"), 1);
}

// In bits; this touches every byte or the next one, and each bit of a byte somewhere.
constexpr std::size_t kStep = 13;

TEST_F(DataStoreTest, WhateverIsDamagedTellsAndIsMadeAnewFromTheCopy) {
    const std::string copy = kFile + std::string(".copy");
    AndroidApplicationFileDataStore(kPackage).Set("id", "6f9c2f0e");
    // Without a finished copy the first damage below could not be undone.
    Engine::WorkerPool::WaitUntilIdle();
    const std::size_t size = Persistent().Read(kFile)->size();
    // Opening the store is what repairs the files. Afterwards file and copy must be equal,
    // whichever of them was damaged, and WasDamaged stays false because no value was lost.
    const auto expectFound = [&](const std::string& what) {
        const AndroidApplicationFileDataStore store(kPackage);
        ASSERT_TRUE(store.Contains("id")) << what;
        EXPECT_EQ(store.GetString("id"), "6f9c2f0e") << what;
        EXPECT_FALSE(store.WasDamaged()) << what;
        EXPECT_EQ(Persistent().Read(kFile), Persistent().Read(copy)) << what;
        Engine::WorkerPool::WaitUntilIdle();
    };
    for (std::size_t bit = 0; bit < 8 * size; bit += kStep) {
        std::string damaged = *Persistent().Read(kFile);
        // Bit 13 is bit 5 of byte 1, so that byte is changed by 1 << 5, which is 32.
        damaged[bit / 8] ^= char(1 << bit % 8);
        Persistent().Write(kFile, damaged);
        expectFound("bit " + std::to_string(bit));
        const std::string aside = kFile + std::string(".damaged");
        ASSERT_EQ(Persistent().Read(aside), damaged) << bit;
        // Frees the name, as the next damaged file would otherwise be put aside under a number.
        Persistent().Delete(aside);
    }
    for (const char* file : {kFile, copy.c_str()}) {
        Persistent().Write(file, "");
        expectFound(std::string("emptied: ") + file);
        Persistent().Delete(file);
        expectFound(std::string("deleted: ") + file);
    }
}

TEST_F(DataStoreTest, ADamagedFileWithoutACopyIsPutAsideAndTheStoreStartsEmpty) {
    const std::string trailer = kForeignFile.substr(kForeignFile.size() - 20);
    std::string changed = kForeignFile;
    changed[100] ^= 1;
    const std::string files[] = {
        trailer,                              // no initialization vector
        std::string(16, 'v') + trailer,       // no ciphertext
        std::string(16 + 15, 'v') + trailer,  // half a block
        kForeignFile.substr(1),               // cut at the front
        kForeignFile.substr(0, 140),          // cut at the end
        changed,                              // one bit
        "",                                   // nothing
        "x",                                  // half a UTF-16 character
        Utf16("{\"a\": "),                    // broken JSON
        Utf16("[1]"),                         // an array instead of values
    };
    int number = 0;
    for (const std::string& file : files) {
        Persistent().Write(kFile, file);
        AndroidApplicationFileDataStore store(kPackage);
        // The first file put aside has no number, the later ones are .damaged2, .damaged3 and so
        // on, so none replaces an earlier one.
        const std::string aside =
            kFile + std::string(".damaged") + (++number == 1 ? "" : std::to_string(number));
        EXPECT_EQ(Persistent().Read(aside), file) << number;
        EXPECT_FALSE(store.Contains("visits")) << number;
        EXPECT_TRUE(store.WasDamaged()) << number;
        store.Set("visits", 1);
        EXPECT_EQ(AndroidApplicationFileDataStore(kPackage).GetInt("visits"), 1) << number;
        // A copy left from the Set above could restore the next damaged file, and the store would
        // not start empty.
        Persistent().Delete(kFile + std::string(".copy"));
    }
}

// With another pass phrase the file looks damaged, but it must be kept for the right one.
TEST_F(DataStoreTest, AnotherPassPhraseLosesNothing) {
    Persistent().Write(kFile, kForeignFile);
    Persistent().Write("secrets.json",
                       R"({"dataStorePassword": "something else", "dataStoreMarker": "quay"})");
    ReloadSecrets();
    EXPECT_FALSE(AndroidApplicationFileDataStore(kPackage).Contains("visits"));
    EXPECT_EQ(Persistent().Read(kFile + std::string(".damaged")), kForeignFile);
}

TEST_F(DataStoreTest, ACrashAtAnyByteLosesNothing) {
    AndroidApplicationFileDataStore store(kPackage);
    store.Set("id", "old");
    const int size = int(Persistent().Read(kFile)->size());
    const auto save = [&] {
        // "new" is as long as "old", so this save writes as many bytes as the size measured above.
        store.Set("id", "new");
        Engine::Files::FinishWriting();
    };
    int bytes = 0;
    // Each round lets one more byte through, and the old value must still be readable. The loop
    // ends at the first count with which the save completes, and that must be the full size.
    while (Engine::IsBrokenOffAfter(bytes, save)) {
        ASSERT_EQ(AndroidApplicationFileDataStore(kPackage).GetString("id"), "old") << bytes;
        ASSERT_LT(++bytes, 1000);
    }
    EXPECT_EQ(bytes, size);
    EXPECT_EQ(AndroidApplicationFileDataStore(kPackage).GetString("id"), "new");
}

TEST_F(DataStoreTest, TheFolderCannotBeChosenFromOutside) {
    EXPECT_THROW(AndroidApplicationFileDataStore("../../../../escape"), ArgumentNullError);
    EXPECT_FALSE(AndroidApplicationFileDataStore::IsDirectoryWritable(_folders.Path() / "missing"));
}

// ---- Secrets ----

TEST_F(DataStoreTest, TheFirstStartMakesUpTheSecretsThatAreMissing) {
    const Secrets first = TheSecrets();
    EXPECT_EQ(first.dataStorePassword, "harbour-lights");
    EXPECT_EQ(first.backendApiKey.size(), 12u);
    EXPECT_EQ(first.backendApiSecret.size(), 32u);
    EXPECT_EQ(first.identityClientSecret.size(), 72u);
    EXPECT_EQ(first.identitySharedKey.size(), 36u);
    // The made-up values must have been written to the file, or the reload would make up others.
    ReloadSecrets();
    EXPECT_EQ(TheSecrets().identityClientSecret, first.identityClientSecret);

    // Both files have to go, as the copy alone could bring the old secrets back.
    for (const char* file : {"secrets.json", "secrets.json.copy"}) Persistent().Delete(file);
    ReloadSecrets();
    EXPECT_NE(TheSecrets().dataStorePassword, first.dataStorePassword);
    EXPECT_EQ(TheSecrets().dataStorePassword.size(), 14u);
    EXPECT_EQ(TheSecrets().dataStoreSalt.size(), 8u);
    EXPECT_EQ(TheSecrets().dataStoreMarker.size(), 4u);
    EXPECT_NE(TheSecrets().identitySharedKey, first.identitySharedKey);

    // Only the unusable value is made anew; the pass phrase beside it is kept, and the file as it
    // was found is put aside.
    const std::string oneIsWrong = R"({"dataStorePassword": "kept", "identityClientSecret": "no digits"})";
    Persistent().Delete("secrets.json.copy");
    Persistent().Write("secrets.json", oneIsWrong);
    ReloadSecrets();
    EXPECT_EQ(TheSecrets().dataStorePassword, "kept");
    EXPECT_EQ(TheSecrets().identityClientSecret.size(), 72u);
    EXPECT_EQ(Persistent().Read("secrets.json.damaged"), oneIsWrong);

    for (const char* damaged : {"{", "[]"}) {
        Persistent().Delete("secrets.json.copy");
        Persistent().Write("secrets.json", damaged);
        ReloadSecrets();
        EXPECT_EQ(TheSecrets().dataStorePassword.size(), 14u) << damaged;
    }
}

// The player's account can only be opened with these secrets, so a damaged bit must not change them.
TEST_F(DataStoreTest, NoDamagedBitOfTheSecretsCostsTheAccount) {
    const auto account = [] {
        const Secrets& secrets = TheSecrets();
        return secrets.dataStorePassword + secrets.dataStoreSalt + secrets.dataStoreMarker;
    };
    // The call of account comes first, so that sound is the file as it stands once the secrets
    // have been read.
    const std::string before = account(), sound = *Persistent().Read("secrets.json");
    for (std::size_t bit = 0; bit < 8 * sound.size(); bit += kStep) {
        // Each round starts from the sound file, so one bit is wrong at a time. The JSON can still
        // parse after the change, with another letter in the pass phrase, so parsing alone would
        // not reveal it.
        std::string damaged = sound;
        damaged[bit / 8] ^= char(1 << bit % 8);
        Persistent().Write("secrets.json", damaged);
        ReloadSecrets();
        ASSERT_EQ(account(), before) << bit;
    }
}

TEST(DataStoreClass, Fibonacci) {
    // Position -1 gives 0, and from 1 on the row runs 1, 1, 2, 3, 5, 8, 13, 21, 34, 55.
    EXPECT_EQ(DataStoreClass::Fibonacci(-1), 0);
    EXPECT_EQ(DataStoreClass::Fibonacci(1), 1);
    EXPECT_EQ(DataStoreClass::Fibonacci(10), 55);
}

}  // namespace
}  // namespace Slots
