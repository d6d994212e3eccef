#pragma once

#include "game/slot/BaseMachineConfig.h"

namespace Slots {

// The pages that explain what a machine pays.
class PaytableOverlayConfig : public BaseMachineConfig {};

}  // namespace Slots
