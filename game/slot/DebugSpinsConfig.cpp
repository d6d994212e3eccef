/*
 * Describes the three classes of debug spin configurations to the engine, each with its base
 * class.
 */
#include "game/slot/DebugSpinsConfig.h"

#include "engine/object/Described.h"

namespace Slots {

DESCRIBED(SpinConfig, BaseMachineConfig);
DESCRIBED(DebugSpinsConfig, BaseMachineConfig);
DESCRIBED(DebugSpinsFreeSpinBonusConfig, BaseMachineConfig);

}  // namespace Slots
