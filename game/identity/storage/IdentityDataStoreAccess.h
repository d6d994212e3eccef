#pragma once

#include <memory>
#include <mutex>

#include "game/identity/storage/IDataStoreHandler.h"

namespace Slots {

class IApplicationDataStore;
class IDataStore;
class ISharedDataStore;

// The identity record as the device keeps it.
class IIdentityDataStoreAccess {
public:
    virtual ~IIdentityDataStoreAccess() = default;

    virtual std::optional<IdentityRecord> GetIdentityRecord() = 0;  // none: nothing is stored
    virtual void SaveIdentityRecord(const IdentityRecord& identityRecord) = 0;
};

// In the game's own store, and in the one that the maker's games share, if there is one: a new game takes
// its player over from there. Nobody else may use the stores meanwhile.
class IdentityDataStoreAccess : public IIdentityDataStoreAccess {
public:
    static constexpr const char* KEY_IDENTITY_V1 = "identity_record_v1";

    explicit IdentityDataStoreAccess(std::shared_ptr<IApplicationDataStore> appDataStore,
                                     std::shared_ptr<ISharedDataStore> sharedDataStore = nullptr);

    // For a store that keeps nothing else: throws unless it has a record, and one that can be read.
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
