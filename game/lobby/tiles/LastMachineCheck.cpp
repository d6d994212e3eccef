/*
 * Stores the machine id of a tile and fires one of two authored events, depending on whether the
 * lobby names this machine as the last played. The check runs only when the id is set.
 */
#include "game/lobby/tiles/LastMachineCheck.h"

#include "engine/object/Described.h"
#include "game/backend/data_retrieval/ExternalDataRepository.h"
#include "game/backend/data_retrieval/ILobbyInformation.h"

namespace Slots {

using Engine::Component;
DESCRIBED(LastMachineCheck, Component);

void LastMachineCheck::SetMachineId(std::string machineId) {
    _machineId = std::move(machineId);
    const auto& lobby = ExternalDataRepository::Instance().LobbyInformation();
    lobby.LastPlayedMachineId() == _machineId ? _lastPlayedObject() : _notLastPlayedObject();
}

}  // namespace Slots
