/*
 * Makes a record of the auto-spin rules, with enableAutoSpinStops as its member.
 */
#include "game/state/machines/GSAutoSpinConfig.h"

#include "game/core/json/RecordType.h"

namespace Slots {

RECORD(GSAutoSpinConfig, (), (enableAutoSpinStops));

}  // namespace Slots
