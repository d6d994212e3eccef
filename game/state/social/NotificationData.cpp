/*
 * Describes NotificationData to the engine as a kind of Engine::Component.
 */
#include "game/state/social/NotificationData.h"

#include "engine/object/Described.h"

namespace Slots {

DESCRIBED(NotificationData, Engine::Component);

}  // namespace Slots
