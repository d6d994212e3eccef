#pragma once

#include "game/reels/ScrollingReelManager.h"

namespace Slots {

// The manager of reels that `ReelGenerator` builds from the configuration of a machine.
class LegacyReelManager : public ScrollingReelManager {
public:
    static LegacyReelManager& Attach(IReelManagerOwner& owner);  // adds a manager below the owner's machine
};

}  // namespace Slots
