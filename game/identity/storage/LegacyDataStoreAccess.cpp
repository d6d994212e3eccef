/*
 * Finds the guest and person ids that the older account system left in the game's store and in the
 * shared one. Each getter only pairs a store with a key; Read does the rest and treats an
 * unreadable entry like a missing one, so the import can go on to the next source.
 */
#include "game/identity/storage/LegacyDataStoreAccess.h"

#include "game/core/logging/Logger.h"
#include "game/core/stores/IDataStore.h"
#include "game/core/text/Parse.h"

namespace Slots {
namespace {

const Logger legacyLogger("LegacyDataStoreAccess");

// Ids already on a device lie under these keys. With a changed key, Read would find nothing and
// the player's old id would not be imported.
constexpr const char* KEY_GUEST_ID = "basic_id";
constexpr const char* KEY_PERSON_ID = "persistent_id";
constexpr const char* SHARED_KEY_GUEST_ID = "pyo_basic_id";
constexpr const char* SHARED_KEY_PERSON_ID = "pyo_persistent_id";

// `reader` serves only to name the getter in the warning.
std::optional<Guid> Read(const IDataStore& store, const char* key, const char* reader) {
    if (!store.Contains(key)) return std::nullopt;
    const std::string text = store.GetString(key);
    const std::optional<Guid> id = Guid::Parse(text);
    // An empty id is refused like text that does not parse. Nothing is thrown, since new ids can
    // still be generated.
    if (id && !id->IsEmpty()) return id;
    legacyLogger.Warn(std::string(reader) +
                      " had a value but it didn't parse to a Guid correctly. Value was : " + Masked(text));
    return std::nullopt;
}

}  // namespace

// Accepts only the numbers of the enumerators: "3" gives Facebook, while "2" gives no value. "0"
// gives None, which is not the same as no value.
std::optional<LastLoginTypeEnum> ParseLastLoginType(const std::string& text) {
    using enum LastLoginTypeEnum;
    for (const auto type : {None, Guest, Facebook, Google})
        if (ParseNumber<int>(text) == int(type)) return type;
    return std::nullopt;
}

// Both stores are required, as the getters dereference them.
LegacyDataStoreAccess::LegacyDataStoreAccess(std::shared_ptr<ILegacyApplicationDataStore> legacyAppDataStore,
                                             std::shared_ptr<ILegacySharedDataStore> legacySharedDataStore)
    : _legacyAppDataStore(std::move(legacyAppDataStore)),
      _legacySharedDataStore(std::move(legacySharedDataStore)) {}

std::optional<Guid> LegacyDataStoreAccess::GetSharedGuestId() {
    return Read(*_legacySharedDataStore, SHARED_KEY_GUEST_ID, "GetSharedGuidId");
}
std::optional<Guid> LegacyDataStoreAccess::GetApplicationGuestId() {
    return Read(*_legacyAppDataStore, KEY_GUEST_ID, "GetApplicationGuestId");
}
// SlotsLegacyDataStoreAccess overrides this getter and calls it first, before it falls back on its
// own id.
std::optional<Guid> LegacyDataStoreAccess::GetSharedPersonId() {
    return Read(*_legacySharedDataStore, SHARED_KEY_PERSON_ID, "GetSharedPersonId");
}
std::optional<Guid> LegacyDataStoreAccess::GetApplicationPersonId() {
    return Read(*_legacyAppDataStore, KEY_PERSON_ID, "GetApplicationPersonId");
}

}  // namespace Slots
