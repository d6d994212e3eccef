#pragma once

#include "game/slot/BaseMachineConfig.h"

namespace Slots {

// The reels of a machine whose winning symbols give way to new ones.
class CascadingReelWindowConfig : public BaseMachineConfig {};

}  // namespace Slots
