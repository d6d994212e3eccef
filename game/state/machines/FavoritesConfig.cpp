#include "game/state/machines/FavoritesConfig.h"

#include "game/core/json/RecordType.h"

namespace Slots {

RECORD(FavoritesConfig, (), (enabled, unlockLevel, holdTime));

}  // namespace Slots
