#pragma once

#include <string>

// What both machine loaders do on the way into a machine.
namespace Slots::MachineEntry {

// Tells the player if his device is too full for a machine.
bool DeviceHasEnoughStorage();

void Record(const std::string& machineId);  // that he has played it

}  // namespace Slots::MachineEntry
