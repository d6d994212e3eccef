/*
 * Registers a component that only carries two curves as data.
 */
#include "game/effects/ReelsStartStopBounce.h"

#include "engine/object/Described.h"

namespace Slots {

using Engine::Component;
DESCRIBED(ReelsStartStopBounce, Component);

}  // namespace Slots
