#pragma once

#include <string>
#include <vector>

#include "engine/object/Class.h"
#include "engine/object/Object.h"

namespace Slots {

struct MachineIdMap {
    std::string readableName, machineId;
};

// The machines of a lobby that works without the backend.
class MachineList : public Engine::Asset {
public:
    const std::vector<MachineIdMap>& MachineMaps() const { return _machineMaps; }
    std::vector<std::string> AllMachineIds() const;  // in the order of the list

private:
    std::vector<MachineIdMap> _machineMaps;
    AUTHORED(MachineList, _machineMaps)
};

}  // namespace Slots
