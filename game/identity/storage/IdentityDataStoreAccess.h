#pragma once

#include <memory>
#include <mutex>

#include "game/identity/storage/IDataStoreHandler.h"

namespace Slots {

class IApplicationDataStore;
class IDataStore;
class ISharedDataStore;

// Reads and writes the identity record on the device.
class IIdentityDataStoreAccess {
public:
    virtual ~IIdentityDataStoreAccess() = default;

    virtual std::optional<IdentityRecord> GetIdentityRecord() = 0;  // empty if nothing is stored
    virtual void SaveIdentityRecord(const IdentityRecord& identityRecord) = 0;
};

// Stores the record in the game's own store, and in the store that this company's games share, if there is
// one. A new game finds its player there. No other code may use the stores at the same time.
class IdentityDataStoreAccess : public IIdentityDataStoreAccess {
public:
    static constexpr const char* KEY_IDENTITY_V1 = "identity_record_v1";

    explicit IdentityDataStoreAccess(std::shared_ptr<IApplicationDataStore> appDataStore,
                                     std::shared_ptr<ISharedDataStore> sharedDataStore = nullptr);

    // Throws unless the store has a readable record. Only for stores that contain nothing else.
    static void Check(const IDataStore& store);

    std::optional<IdentityRecord> GetIdentityRecord() override;
    void SaveIdentityRecord(const IdentityRecord& identityRecord) override;

private:
    void Write(const IdentityRecord& record);

    std::shared_ptr<IDataStore> _appDataStore, _sharedDataStore;
    std::mutex _cachedIdentityRecordLock;
    std::optional<IdentityRecord> _cachedIdentityRecord;
};

}  // namespace Slots
