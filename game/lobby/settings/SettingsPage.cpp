/*
 * Describes SettingsPage as a Component; it adds no behaviour itself.
 */
#include "game/lobby/settings/SettingsPage.h"

#include "engine/object/Described.h"

namespace Slots {

DESCRIBED(SettingsPage, Engine::Component);

}  // namespace Slots
