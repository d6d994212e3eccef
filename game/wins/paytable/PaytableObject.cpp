/*
 * Describes PaytableObject to the engine as a kind of Component.
 */
#include "game/wins/paytable/PaytableObject.h"

#include "engine/object/Described.h"

namespace Slots {

DESCRIBED(PaytableObject, Engine::Component);

}  // namespace Slots
