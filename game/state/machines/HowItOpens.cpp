/*
 * Words the way a machine opens, from its level and its price in keys.
 */
#include "game/state/machines/HowItOpens.h"

#include "game/state/machines/MachineProfile.h"

namespace Slots {

std::string HowItOpens(const MachineProfile& machine) {
    const std::string keys = machine.keyCost == 1 ? "a key" : std::to_string(machine.keyCost) + " keys";
    if (machine.opensAtLevel == 0) return "Opens for " + keys;
    // Level 7 and keyCost 2 give "Opens at level 7, or sooner for 2 keys"; with keyCost 0 the text
    // ends after the level.
    return "Opens at level " + std::to_string(machine.opensAtLevel) +
           (machine.keyCost > 0 ? ", or sooner for " + keys : "");
}

}  // namespace Slots
