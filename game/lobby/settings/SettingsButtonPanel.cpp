/*
 * Describes SettingsButtonPanel as a Component; it adds no behaviour of its own.
 */
#include "game/lobby/settings/SettingsButtonPanel.h"

#include "engine/object/Described.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"

namespace Slots {

DESCRIBED(SettingsButtonPanel, Engine::Component);

}  // namespace Slots
