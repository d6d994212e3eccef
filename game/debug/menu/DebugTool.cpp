/*
 * Describes DebugTool to the engine, with Overlay as its base.
 */
#include "game/debug/menu/DebugTool.h"

#include "engine/object/Described.h"

namespace Slots {

DESCRIBED(DebugTool, Overlay);

}  // namespace Slots
