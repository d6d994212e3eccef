/*
 * Describes the four configuration types of a reel window, each with `BaseMachineConfig` as its
 * base.
 */
#include "game/reels/ReelWindowConfig.h"

#include "engine/object/Described.h"
#include "game/reels/symbols/SymbolMapCollection.h"

namespace Slots {

DESCRIBED(ReelLayoutConfig, BaseMachineConfig);
DESCRIBED(MaskLayoutConfig, BaseMachineConfig);
DESCRIBED(ReelNudgeConfig, BaseMachineConfig);
DESCRIBED(ReelWindowConfig, BaseMachineConfig);

}  // namespace Slots
