#pragma once

#include <string>
#include <vector>

namespace Slots {
struct MachineProfile;
}

// Steps that are common to all ways into a machine.
namespace Slots::MachineEntry {

std::vector<std::string> Bundles(
    const MachineProfile& machine);  // includes the machine's scene, and the bundles that all machines share

// Returns whether there is enough storage for a machine. If not, the player is told.
bool DeviceHasEnoughStorage();

void Record(const std::string& machineId);  // records that the player has played this machine

}  // namespace Slots::MachineEntry
