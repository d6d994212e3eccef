#pragma once

#include "game/identity/storage/LegacyDataStoreAccess.h"

namespace Slots {

// Falls back on a player's id that was found elsewhere.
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
