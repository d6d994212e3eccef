#pragma once

#include <optional>
#include <string>

#include "game/core/text/Guid.h"

namespace Slots {

// The ids of this installation and of its player.
struct IdentityRecord {
    Guid GuestId;   // identifies the installation
    Guid PersonId;  // identifies the player; changes after a merge
    std::optional<std::string> LinkedFacebookId{};
    std::optional<std::string> LinkedGoogleId{};
};

// Keeps the identity record, and creates it at the first start. Can be called on any thread.
class IDataStoreHandler {
public:
    virtual ~IDataStoreHandler() = default;

    // Throws, at every call, if the stored record cannot be read. A new record would cost the player the
    // account.
    virtual IdentityRecord GetIdentityRecord() = 0;
    virtual void SaveIdentityRecord(const IdentityRecord& identityRecord) = 0;
};

}  // namespace Slots
