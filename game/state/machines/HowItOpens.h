#pragma once

#include <string>

namespace Slots {

struct MachineProfile;

// "Opens at level 7, or sooner for a key"
std::string HowItOpens(const MachineProfile& machine);

}  // namespace Slots
