/*
 * Registers the three fields of `KillSwitchConfig` as a JSON record.
 */
#include "game/startup/loading/KillSwitchConfig.h"

#include "game/core/json/RecordType.h"

namespace Slots {

RECORD(KillSwitchConfig, (), (minVersion, useKochava, configureKochavaEvents));

}  // namespace Slots
