#pragma once

#include "game/identity/storage/LegacyDataStoreAccess.h"

namespace Slots {

// Uses `oldpid`, a player's id from elsewhere, if the older account system has left none.
class SlotsLegacyDataStoreAccess : public LegacyDataStoreAccess {
public:
    SlotsLegacyDataStoreAccess(std::shared_ptr<ILegacyApplicationDataStore> legacyAppDataStore,
                               std::shared_ptr<ILegacySharedDataStore> legacySharedDataStore,
                               std::string_view oldpid)
        : LegacyDataStoreAccess(std::move(legacyAppDataStore), std::move(legacySharedDataStore)),
          _oldPersonId(Guid::Parse(oldpid)) {}

    std::optional<Guid> GetSharedPersonId() override {
        const auto stored = LegacyDataStoreAccess::GetSharedPersonId();
        return stored ? stored : _oldPersonId;
    }

private:
    std::optional<Guid> _oldPersonId;
};

}  // namespace Slots
