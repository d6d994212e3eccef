/*
 * Describes the common base of payline controllers to the engine.
 */
#include "game/slot/paylines/PaylineControllerBase.h"

#include "engine/object/Described.h"

namespace Slots {

using Engine::Component;
DESCRIBED(PaylineControllerBase, Component);

}  // namespace Slots
