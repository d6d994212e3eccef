/*
 * Describes a machine's state by its name alone, without the last win or the bet.
 */
#include "game/state/machines/MachineRecords.h"

#include "game/core/text/Format.h"

namespace Slots {

std::string ToString(const MachineState& state) {
    return Format("[MachineState: MachineName={0}]", state.MachineName);
}

}  // namespace Slots
