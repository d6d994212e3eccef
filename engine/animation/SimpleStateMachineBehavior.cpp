/*
 * Describes the behaviour to the engine as a kind of StateBehaviour.
 */
#include "engine/animation/SimpleStateMachineBehavior.h"

#include "engine/object/Described.h"

namespace Engine {

DESCRIBED(SimpleStateMachineBehavior, StateBehaviour);

}  // namespace Engine
