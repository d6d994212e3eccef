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

// Records that the player goes into this machine, also for reports of crashes.
void Record(const std::string& machineId);

}  // namespace Slots::MachineEntry
