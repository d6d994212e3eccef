/*
 * Collects the ids from a list of name and id pairs. Duplicates stay, and an empty list gives an
 * empty result.
 */
#include "game/ui/widgets/MachineList.h"

#include "engine/object/Described.h"

namespace Slots {

using Engine::Asset;

BOOST_DESCRIBE_STRUCT(MachineIdMap, (), (readableName, machineId))
DESCRIBED(MachineList, Asset);

std::vector<std::string> MachineList::AllMachineIds() const {
    std::vector<std::string> ids;
    for (const MachineIdMap& machine : _machineMaps) ids.push_back(machine.machineId);
    return ids;
}

}  // namespace Slots
