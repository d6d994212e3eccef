/*
 * Supplies the ids of the installation and of its player. A stored record is returned as it is.
 * Otherwise the ids are imported from the older account system, those still missing are generated,
 * and the record is saved before it is returned, so that later calls find the same ids.
 */
#include "game/identity/storage/DataStoreHandler.h"

#include "game/core/Errors.h"
#include "game/core/logging/Logger.h"
#include "game/identity/storage/IdentityDataStoreAccess.h"
#include "game/identity/storage/LegacyDataStoreAccess.h"

namespace Slots {
namespace {

const Logger handlerLogger("DataStoreHandler");

// An empty id stands for a missing one.
Guid Import(const char* name, std::optional<Guid> ofGame, std::optional<Guid> ofAllGames) {
    // The game's own id goes before the one that all games share. If the own id is absent or empty
    // and the shared one is X, the result is X; if both are absent, it is an empty id, which
    // GetIdentityRecord replaces.
    const Guid id = ofGame && !ofGame->IsEmpty() ? *ofGame : ofAllGames.value_or(Guid());
    handlerLogger.Info(id.IsEmpty() ? fmt::format("No Legacy {} found to import. Generating new value", name)
                                    : fmt::format("Assigning {} to imported value: {}", name, Masked(id)));
    return id;
}

}  // namespace

DataStoreHandler::DataStoreHandler(std::shared_ptr<IIdentityDataStoreAccess> identityDataStoreAccess,
                                   std::shared_ptr<ILegacyDataStoreAccess> legacyDataStoreAccess)
    : _identityDataStoreAccess(std::move(identityDataStoreAccess)),
      _legacyDataStoreAccess(std::move(legacyDataStoreAccess)) {
    if (!_identityDataStoreAccess)
        throw ArgumentNullError("identityDataStoreAccess", "IdentityDataStoreAccess is required.");
    if (!_legacyDataStoreAccess)
        handlerLogger.Info(
            "LegacyDataStoreAccess was null. No migration from old account system will take place.");
}

IdentityRecord DataStoreHandler::GetIdentityRecord() {
    // Held from the look-up until the record is saved. Otherwise a second caller could find
    // nothing in between and save different ids.
    const std::lock_guard lock(_firstRecord);
    // If the stored record is unreadable, the exception leaves here, before any new id could
    // overwrite it.
    if (auto known = _identityDataStoreAccess->GetIdentityRecord()) return *std::move(known);

    handlerLogger.Info("Identity record was not found from identity datastore");
    IdentityRecord record = ImportLegacyRecord();
    // Each id is completed on its own: an imported person id is kept even if the guest id has to
    // be generated.
    if (record.PersonId.IsEmpty()) record.PersonId = Guid::NewGuid();
    if (record.GuestId.IsEmpty()) record.GuestId = Guid::NewGuid();
    // This may run under the lock, as SaveIdentityRecord does not take _firstRecord itself.
    SaveIdentityRecord(record);
    return record;
}

IdentityRecord DataStoreHandler::ImportLegacyRecord() {
    if (!_legacyDataStoreAccess) return {};
    handlerLogger.Info("Importing Legacy Data...");
    ILegacyDataStoreAccess& legacy = *_legacyDataStoreAccess;
    // The order is that of the members of IdentityRecord. The linked Facebook and Google ids stay
    // absent.
    return {Import("GuestId", legacy.GetApplicationGuestId(), legacy.GetSharedGuestId()),
            Import("PersonId", legacy.GetApplicationPersonId(), legacy.GetSharedPersonId())};
}

void DataStoreHandler::SaveIdentityRecord(const IdentityRecord& identityRecord) {
    handlerLogger.Info(fmt::format("Saving Identity Record with personId : {} ; guestId : {}",
                                   Masked(identityRecord.PersonId), Masked(identityRecord.GuestId)));
    _identityDataStoreAccess->SaveIdentityRecord(identityRecord);
}

}  // namespace Slots
