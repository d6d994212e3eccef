#include "game/platform_services/SlotsUtils.h"

namespace Slots {

bool SlotsUtils::SkipIAP() { return false; }

}  // namespace Slots
