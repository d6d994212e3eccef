#pragma once

#include <string>
#include <vector>

namespace Slots {
struct MachineProfile;
}

// What all do who lead the player into a machine.
namespace Slots::MachineEntry {

std::vector<std::string> Bundles(
    const MachineProfile& machine);  // also its scene, and what all machines share

// Tells the player if his device is too full for a machine.
bool DeviceHasEnoughStorage();

void Record(const std::string& machineId);  // that he has played it

}  // namespace Slots::MachineEntry
