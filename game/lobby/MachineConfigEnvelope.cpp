/*
 * Names the two fields that `MachineLoader` reads from the backend's reply.
 */
#include "game/lobby/MachineConfigEnvelope.h"

#include "game/core/json/RecordType.h"
#include "game/spin_service/model/MathModel.h"
#include "game/state/machines/MachineProfile.h"

namespace Slots {

RECORD(MachineConfigEnvelope, (), (machineConfig, mathModelDetails));

}  // namespace Slots
