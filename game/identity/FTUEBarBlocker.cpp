/*
 * Registers the component with the engine as a kind of Component.
 */
#include "game/identity/FTUEBarBlocker.h"

#include "engine/object/Described.h"

namespace Slots {

using Engine::Component;
DESCRIBED(FTUEBarBlocker, Component);

}  // namespace Slots
