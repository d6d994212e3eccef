/*
 * Describes PaytableOverlayConfig as a BaseMachineConfig, to which it adds nothing.
 */
#include "game/slot/PaytableOverlayConfig.h"

#include "engine/object/Described.h"
#include "engine/render/Picture.h"
#include "game/wins/paytable/PaytableOverlay.h"

namespace Slots {

DESCRIBED(PaytableOverlayConfig, BaseMachineConfig);

}  // namespace Slots
