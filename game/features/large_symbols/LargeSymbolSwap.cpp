/*
 * Applies `DESCRIBED` to the config class, with `BaseMachineConfig` as its base.
 */
#include "game/features/large_symbols/LargeSymbolSwap.h"

#include "engine/object/Described.h"

namespace Slots {

DESCRIBED(LargeSymbolSwapFeatureConfig, BaseMachineConfig);

}  // namespace Slots
