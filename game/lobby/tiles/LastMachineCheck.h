#pragma once

#include <string>

#include "engine/object/Event.h"
#include "engine/scene/Component.h"

namespace Slots {

// Marks the tile of the machine that the player played last.
class LastMachineCheck : public Engine::Component {
public:
    const std::string& MachineId() const { return _machineId; }
    void SetMachineId(std::string machineId);

private:
    Engine::Event<> _lastPlayedObject, _notLastPlayedObject;
    AUTHORED(LastMachineCheck, _lastPlayedObject, _notLastPlayedObject)

    std::string _machineId;
};

}  // namespace Slots
