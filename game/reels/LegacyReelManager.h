#pragma once

#include "game/reels/ScrollingReelManager.h"

namespace Slots {

// The reels of a machine whose configuration describes them; `ReelGenerator` builds them.
class LegacyReelManager : public ScrollingReelManager {
public:
    static LegacyReelManager& Attach(IReelManagerOwner& owner);  // makes one below the owner's machine
};

}  // namespace Slots
