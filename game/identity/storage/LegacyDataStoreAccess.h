#pragma once

#include <memory>
#include <optional>
#include <string>

#include "game/core/text/Guid.h"

namespace Slots {

class IDataStore;
class ILegacyApplicationDataStore;
class ILegacySharedDataStore;

// How the player last logged in to the older account system. It is stored as the text of the number, like
// "3".
enum class LastLoginTypeEnum { None = 0, Guest = 1, Facebook = 3, Google = 4 };
inline constexpr const char* KEY_LAST_USED_LOGIN_TYPE = "last_used_login";
inline constexpr const char* SHARED_KEY_LAST_USED_LOGIN_TYPE = "pyo_last_used_login";
std::optional<LastLoginTypeEnum> ParseLastLoginType(const std::string& text);

// Reads the ids that the older account system has left on the device.
class ILegacyDataStoreAccess {
public:
    virtual ~ILegacyDataStoreAccess() = default;

    virtual std::optional<Guid> GetSharedGuestId() = 0;
    virtual std::optional<Guid> GetApplicationGuestId() = 0;
    virtual std::optional<Guid> GetSharedPersonId() = 0;
    virtual std::optional<Guid> GetApplicationPersonId() = 0;
};

class LegacyDataStoreAccess : public ILegacyDataStoreAccess {
public:
    LegacyDataStoreAccess(std::shared_ptr<ILegacyApplicationDataStore> legacyAppDataStore,
                          std::shared_ptr<ILegacySharedDataStore> legacySharedDataStore);

    std::optional<Guid> GetSharedGuestId() override;
    std::optional<Guid> GetApplicationGuestId() override;
    std::optional<Guid> GetSharedPersonId() override;
    std::optional<Guid> GetApplicationPersonId() override;

private:
    std::shared_ptr<IDataStore> _legacyAppDataStore, _legacySharedDataStore;
};

}  // namespace Slots
