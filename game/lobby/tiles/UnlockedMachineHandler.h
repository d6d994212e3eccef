#pragma once

#include <string>

#include "engine/object/Event.h"
#include "engine/scene/Component.h"

namespace Slots {

class LobbyTileObjectRetrieval;

// Puts the tile of a machine that was just unlocked into a row of tiles: first, but behind those that are
// open early. The tile comes out of the machine's bundle; without one nothing is placed.
class UnlockedMachineHandler : public Engine::Component {
public:
    void MachineUnlocked(const std::string& machineId) { StartRoutine(Place(machineId)); }

private:
    Engine::Routine Place(std::string machineId);
    std::size_t FirstPlace() const;

    Engine::Ref<LobbyTileObjectRetrieval> _lobbyTileObjectRetrieval;
    Engine::Ref<Engine::SceneObject> _tileParent;
    Engine::Event<> _machineTileCreated;
    AUTHORED(UnlockedMachineHandler, _lobbyTileObjectRetrieval, _tileParent, _machineTileCreated,
             MachineUnlocked)
};

}  // namespace Slots
