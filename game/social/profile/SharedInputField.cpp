/*
 * Registers SharedInputField with the engine, with Engine::Component as its base.
 */
#include "game/social/profile/SharedInputField.h"

#include "engine/object/Described.h"

namespace Slots {

DESCRIBED(SharedInputField, Engine::Component);

}  // namespace Slots
