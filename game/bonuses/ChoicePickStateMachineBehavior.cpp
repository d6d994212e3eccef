/*
 * Describes the behaviour to the engine as a StateBehaviour.
 */
#include "game/bonuses/ChoicePickStateMachineBehavior.h"

#include "engine/object/Described.h"

namespace Slots {

using Engine::StateBehaviour;
DESCRIBED(ChoicePickStateMachineBehavior, StateBehaviour);

}  // namespace Slots
