/*
 * Registers a type that holds only data with the engine.
 */
#include "game/effects/TimelineEvent.h"

#include "engine/object/Described.h"

namespace Slots {

using Engine::Asset;
DESCRIBED(TimelineEvent, Asset);

}  // namespace Slots
