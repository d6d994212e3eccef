#pragma once

#include <string>

#include "engine/object/Event.h"
#include "engine/scene/Component.h"

namespace Slots {

class LobbyTileObjectRetrieval;

// Adds the tile of a newly unlocked machine to a row of tiles: at the front, but behind the machines with
// early access. The tile comes from the machine's bundle; if there is none, nothing is added.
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
