/*
 * Checks how a player's identity record is created, read, saved and taken over from other stores.
 * Handler builds a fresh DataStoreHandler on the fixture's store, as a new start of the game
 * would, so whatever a second handler finds must have been stored by the first. If that store has
 * no record, one can come from the shared store or from the older ids, and otherwise new ids are
 * made.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <set>

#include "engine/tasks/WorkerPool.h"
#include "game/core/Errors.h"
#include "game/core/stores/DataStores.h"
#include "game/identity/storage/DataStoreHandler.h"
#include "game/identity/storage/IdentityDataStoreAccess.h"
#include "game/identity/storage/LegacyDataStoreAccess.h"

namespace Slots {
namespace {

// The same key is used in the game's own store and in the shared one.
constexpr const char* kKey = IdentityDataStoreAccess::KEY_IDENTITY_V1;
constexpr const char* kAda = "6f9c2f0e-3a4b-4c5d-8e6f-7a8b9c0d1e2f";
constexpr const char* kBen = "0a1b2c3d-3a4b-4c5d-8e6f-7a8b9c0d1e2f";

// Serves both older interfaces, so a single object can be passed for both of them.
class OldMemoryDataStore : public BaseDataStore,
                           public ILegacyApplicationDataStore,
                           public ILegacySharedDataStore {};

class IdentityRecordTest : public testing::Test {
protected:
    // Creates a handler as each start of the game does.
    std::shared_ptr<DataStoreHandler> Handler(
        std::shared_ptr<ISharedDataStore> shared = nullptr,
        std::shared_ptr<ILegacyDataStoreAccess> legacy = nullptr) const {
        return std::make_shared<DataStoreHandler>(std::make_shared<IdentityDataStoreAccess>(store, shared),
                                                  legacy);
    }
    // Begins empty in each test, as the test framework creates a new fixture for each, and is used
    // by all handlers of that test.
    std::shared_ptr<ApplicationMemoryDataStore> store = std::make_shared<ApplicationMemoryDataStore>();
};

TEST_F(IdentityRecordTest, AllWhoAskAtTheFirstStartGetTheSameNewRecord) {
    const auto handler = Handler();
    std::mutex mutex;
    std::set<std::string> guests;
    std::vector<Engine::Task<>> tasks;
    for (int i = 0; i < 8; ++i)
        tasks.push_back(Engine::WorkerPool::Run([&] {
            // The lock is taken only after the record has been fetched, so the handler itself has
            // to cope with eight tasks asking at once. The lock just protects the set.
            const Guid guest = handler->GetIdentityRecord().GuestId;
            const std::lock_guard lock(mutex);
            guests.emplace(guest);
        }));
    // The tasks refer to local variables, so they must be finished before the set is read and
    // before this function ends.
    Engine::WorkerPool::WaitUntilIdle();
    ASSERT_EQ(guests.size(), 1u);

    const IdentityRecord record = handler->GetIdentityRecord();
    EXPECT_FALSE(record.GuestId.IsEmpty() || record.PersonId.IsEmpty() || record.GuestId == record.PersonId);
    // Compares the stored text exactly: the order of the fields, lower-case names of nothing else,
    // and null for accounts that are not linked.
    EXPECT_EQ(store->GetString(kKey), fmt::format(R"({{"GuestId":"{}","PersonId":"{}",)"
                                                  R"("LinkedFacebookId":null,"LinkedGoogleId":null}})",
                                                  record.GuestId.Text(), record.PersonId.Text()));
}

TEST_F(IdentityRecordTest, AStoredRecordIsReadInAnyOrderAndKept) {
    // The fields come in another order than the game writes them, and the GuestId is in capitals.
    // It must still equal kAda, which is the same id in small letters.
    store->Set(kKey, fmt::format(R"({{"LinkedGoogleId":"g","PersonId":"{}","LinkedFacebookId":"",)"
                                 R"("GuestId":"6F9C2F0E-3A4B-4C5D-8E6F-7A8B9C0D1E2F"}})",
                                 kBen));
    const auto handler = Handler();
    IdentityRecord record = handler->GetIdentityRecord();
    EXPECT_EQ(record.GuestId.Text(), kAda);
    EXPECT_EQ(record.PersonId.Text(), kBen);
    EXPECT_EQ(record.LinkedFacebookId, std::nullopt);

    record.LinkedFacebookId = "f";
    handler->SaveIdentityRecord(record);
    // A new handler has to read the store, so this proves that the changed link was saved and the
    // other one was kept.
    const IdentityRecord next = Handler()->GetIdentityRecord();
    EXPECT_EQ(next.LinkedFacebookId, "f");
    EXPECT_EQ(next.LinkedGoogleId, "g");

    // A record with empty ids is refused with an exception, and the refusal must come before
    // anything is written: the next handler still finds kAda.
    record.GuestId = record.PersonId = Guid();
    EXPECT_THROW(handler->SaveIdentityRecord(record), ArgumentError);
    EXPECT_EQ(Handler()->GetIdentityRecord().GuestId.Text(), kAda);
}

TEST_F(IdentityRecordTest, AStoreThatMakesNoSenseIsFound) {
    const std::string ids = fmt::format(R"("GuestId":"{}","PersonId":"{}")", kAda, kBen);
    // Puts one text under one key of a new store, so each case is judged by itself.
    const auto check = [&](const char* key, const std::string& text) {
        ApplicationMemoryDataStore read;
        read.Set(key, text);
        IdentityDataStoreAccess::Check(read);
    };
    // A link may be left out altogether, as LinkedGoogleId is here, while both ids are required.
    EXPECT_NO_THROW(check(kKey, "{" + ids + R"(,"LinkedFacebookId":"123"})"));
    // The content is valid, but the first letter of the key is wrong, so the record cannot be
    // found under its name.
    EXPECT_ANY_THROW(check("hdentity_record_v1", "{" + ids + "}"));
    EXPECT_ANY_THROW(check(kKey, fmt::format(R"({{"GuestId":"{}"}})", kAda)));
    EXPECT_ANY_THROW(check(kKey, "{" + ids + R"(,"LinkedFacebookId":"1è¨¿"})"));
}

TEST_F(IdentityRecordTest, ANewGameTakesThePlayerOverFromTheMakersOtherGames) {
    const auto shared = std::make_shared<SharedMemoryDataStore>();
    shared->Set(kKey, fmt::format(R"({{"GuestId":"{}","PersonId":"{}"}})", kAda, kBen));
    // The first handler finds its own store empty and takes the shared record. The second gets no
    // shared store and still finds kAda, so the record must have been copied. The order of these
    // two lines matters.
    EXPECT_EQ(Handler(shared)->GetIdentityRecord().PersonId.Text(), kBen);
    EXPECT_EQ(Handler()->GetIdentityRecord().GuestId.Text(), kAda);
}

TEST_F(IdentityRecordTest, IdsOfTheOlderAccountSystemAreImported) {
    constexpr const char* kNobody = "00000000-0000-0000-0000-000000000000";
    const auto old = std::make_shared<OldMemoryDataStore>();
    const auto legacy = std::make_shared<LegacyDataStoreAccess>(old, old);
    // Each id is looked for under two names. The damaged "basic_id" must not stop the search, so
    // the GuestId comes from "pyo_basic_id".
    old->Set("basic_id", "damaged");
    old->Set("pyo_basic_id", kAda);
    old->Set("persistent_id", kNobody);
    old->Set("pyo_persistent_id", kNobody);
    const IdentityRecord record = Handler(nullptr, legacy)->GetIdentityRecord();
    EXPECT_EQ(record.GuestId.Text(), kAda);
    // Neither of the two persistent ids gives a usable person, so the record must get a PersonId
    // of its own.
    EXPECT_FALSE(record.PersonId.IsEmpty());
}

}  // namespace
}  // namespace Slots
