#pragma once

#include "game/reels/ScrollingReel.h"

namespace Slots {

// A reel that `ReelGenerator` has built from a machine's configuration.
class LegacyReel : public ScrollingReel {
private:
    void BuildInitialWindow() override;
    Engine::Vector RestPosition() const override;
    void WarmPool();
};

}  // namespace Slots
