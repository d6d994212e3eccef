/*
 * Holds the DESCRIBED entry of SymbolDisplayOrder, a config of symbol names.
 */
#include "game/reels/symbols/SymbolDisplayOrder.h"

#include "engine/object/Described.h"

namespace Slots {

DESCRIBED(SymbolDisplayOrder, BaseMachineConfig);

}  // namespace Slots
