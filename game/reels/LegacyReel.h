#pragma once

#include "game/reels/ScrollingReel.h"

namespace Slots {

// A reel that `ReelGenerator` builds from the configuration of a machine.
class LegacyReel : public ScrollingReel {
public:
    // Sets the first stop that the reel shows, which is random otherwise. Call this before `Initialize`.
    void OpenAt(std::int32_t stop) { _openingStop = stop; }

private:
    void BuildInitialWindow() override;
    Engine::Vector RestPosition() const override;
    void WarmPool();

    std::optional<std::int32_t> _openingStop;
};

}  // namespace Slots
