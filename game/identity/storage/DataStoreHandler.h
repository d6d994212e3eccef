#pragma once

#include <memory>
#include <mutex>

#include "game/identity/storage/IDataStoreHandler.h"

namespace Slots {

class IIdentityDataStoreAccess;
class ILegacyDataStoreAccess;

// If no record is stored, imports the ids of the older account system, or creates new ones.
class DataStoreHandler : public IDataStoreHandler {
public:
    explicit DataStoreHandler(std::shared_ptr<IIdentityDataStoreAccess> identityDataStoreAccess,
                              std::shared_ptr<ILegacyDataStoreAccess> legacyDataStoreAccess = nullptr);

    IdentityRecord GetIdentityRecord() override;
    void SaveIdentityRecord(const IdentityRecord& identityRecord) override;

private:
    IdentityRecord ImportLegacyRecord();

    std::shared_ptr<IIdentityDataStoreAccess> _identityDataStoreAccess;
    std::shared_ptr<ILegacyDataStoreAccess> _legacyDataStoreAccess;
    std::mutex _firstRecord;  // makes simultaneous callers at the first start get the same record
};

}  // namespace Slots
