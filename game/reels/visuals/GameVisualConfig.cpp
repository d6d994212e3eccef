/*
 * Registers the configuration type with its base class; its accessors are inline.
 */
#include "game/reels/visuals/GameVisualConfig.h"

#include "engine/object/Described.h"
#include "engine/scene/SceneObject.h"

namespace Slots {

DESCRIBED(GameVisualConfig, BaseMachineConfig);

}  // namespace Slots
