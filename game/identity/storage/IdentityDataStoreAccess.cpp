/*
 * Keeps the identity record as JSON under one key, in full in the game's own store and with just
 * the two ids in the shared store. Reading tries the cache, then the own store, then the shared
 * one, and a record found in the shared store is copied to the own store. Saving and copying both
 * go through Write, which updates the stores and the cache. One mutex covers each read and each
 * save.
 */
#include "game/identity/storage/IdentityDataStoreAccess.h"

#include "game/core/Errors.h"
#include "game/core/json/Record.h"
#include "game/core/json/RecordType.h"
#include "game/core/logging/Logger.h"
#include "game/core/stores/IDataStore.h"

namespace Slots {
namespace {

const Logger recordLogger("IdentityDataStoreAccess");

}  // namespace

// The part of a record that several games share.
struct SharedIdentityDataStoreRecord {
    // The linked accounts are left out, so a game that finds its player in the shared store starts
    // without them.
    Guid GuestId, PersonId;
};
RECORD(SharedIdentityDataStoreRecord, (), (GuestId, PersonId));
RECORD(IdentityRecord, (), (GuestId, PersonId, LinkedFacebookId, LinkedGoogleId));

namespace {

// Throws instead of returning an incomplete record. An empty result of GetIdentityRecord means
// that nothing is stored, and DataStoreHandler would then replace the ids with others.
template <class Record>
Record Read(const IDataStore& store) {
    const auto record =
        FromJson<Record>(store.GetString(IdentityDataStoreAccess::KEY_IDENTITY_V1), {.exactNames = true});
    if (record.GuestId.IsEmpty())
        throw ArgumentNullError("GuestId", "GuestId should never be stored as null");
    if (record.PersonId.IsEmpty())
        throw ArgumentNullError("PersonId", "PersonId should never be stored as null");
    return record;
}

std::string Shown(const IdentityRecord& record) {
    return "guest " + Masked(record.GuestId) + ", person " + Masked(record.PersonId);
}

}  // namespace

IdentityDataStoreAccess::IdentityDataStoreAccess(std::shared_ptr<IApplicationDataStore> appDataStore,
                                                 std::shared_ptr<ISharedDataStore> sharedDataStore)
    : _appDataStore(std::move(appDataStore)), _sharedDataStore(std::move(sharedDataStore)) {
    if (!_appDataStore) throw ArgumentNullError("appDataStore", "IApplicationDataStore cannot be null.");
}

void IdentityDataStoreAccess::Check(const IDataStore& store) {
    Read<IdentityRecord>(store);
    // Read tests just the two ids, while the linked ids are free text in which damage could go
    // unnoticed. A line break or a byte of a letter like é lies outside this range, whether char
    // is signed or not.
    const auto isPlain = [](char letter) { return letter >= ' ' && letter <= '~'; };
    if (!std::ranges::all_of(store.GetString(KEY_IDENTITY_V1), isPlain))
        throw std::runtime_error("no id has such letters");
}

std::optional<IdentityRecord> IdentityDataStoreAccess::GetIdentityRecord() {
    const std::lock_guard lock(_cachedIdentityRecordLock);
    if (_cachedIdentityRecord) return _cachedIdentityRecord;

    if (_appDataStore->Contains(KEY_IDENTITY_V1)) {
        auto record = Read<IdentityRecord>(*_appDataStore);
        // An empty text counts as no link, so callers need to test only whether a value is
        // present.
        if (record.LinkedFacebookId == "") record.LinkedFacebookId.reset();
        if (record.LinkedGoogleId == "") record.LinkedGoogleId.reset();
        recordLogger.Debug("Get App Identity Record: " + Shown(record));
        // Reached only after a successful Read. If that throws, the cache stays empty and the next
        // call reads the store again.
        _cachedIdentityRecord = std::move(record);
    } else if (_sharedDataStore && _sharedDataStore->Contains(KEY_IDENTITY_V1)) {
        const auto shared = Read<SharedIdentityDataStoreRecord>(*_sharedDataStore);
        const IdentityRecord record{shared.GuestId, shared.PersonId};
        recordLogger.Debug("Get Shared Identity Record: " + Shown(record));
        // Write also fills the cache, from which the result is returned below.
        Write(record);
    }
    // Still empty if neither store has the key. That is not remembered, so the next call looks
    // again.
    return _cachedIdentityRecord;
}

void IdentityDataStoreAccess::SaveIdentityRecord(const IdentityRecord& identityRecord) {
    // Both tests come before Write clears the cache, so a rejected record leaves the cache and the
    // stores as they were.
    if (identityRecord.GuestId.IsEmpty()) throw ArgumentError("GuestId cannot have a value of Guid.Empty");
    if (identityRecord.PersonId.IsEmpty()) throw ArgumentError("PersonId cannot have a value of Guid.Empty");
    // Write expects this lock to be held and does not take it, because GetIdentityRecord calls it
    // under the lock too and a std::mutex cannot be locked twice by one thread.
    const std::lock_guard lock(_cachedIdentityRecordLock);
    Write(identityRecord);
}

// The cache is cleared first: if a store fails, the next reader must see what was really stored.
void IdentityDataStoreAccess::Write(const IdentityRecord& record) {
    // Indented JSON would contain line breaks, which Check refuses.
    constexpr JsonSettings kCompact{.indented = false};
    _cachedIdentityRecord.reset();
    recordLogger.Debug("Save Identity Record: " + Shown(record));
    // The own store comes first because it is also read first: if the shared store then throws,
    // the next read already returns the new record.
    _appDataStore->Set(KEY_IDENTITY_V1, ToJson(record, kCompact));
    if (_sharedDataStore)
        _sharedDataStore->Set(
            KEY_IDENTITY_V1,
            ToJson(SharedIdentityDataStoreRecord{record.GuestId, record.PersonId}, kCompact));
    _cachedIdentityRecord = record;
}

}  // namespace Slots
