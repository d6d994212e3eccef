#pragma once

#include <optional>
#include <string>

#include "game/core/text/Guid.h"

namespace Slots {

// Who this installation plays for.
struct IdentityRecord {
    Guid GuestId;   // of the installation
    Guid PersonId;  // of the player; another one after a merge
    std::optional<std::string> LinkedFacebookId{};
    std::optional<std::string> LinkedGoogleId{};
};

// Keeps the installation's identity record, which it makes up at the first start. May be asked by any thread.
class IDataStoreHandler {
public:
    virtual ~IDataStoreHandler() = default;

    // Throws if the stored record cannot be read, each time: a new one would cost the player his account.
    virtual IdentityRecord GetIdentityRecord() = 0;
    virtual void SaveIdentityRecord(const IdentityRecord& identityRecord) = 0;
};

}  // namespace Slots
