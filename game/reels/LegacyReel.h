#pragma once

#include "game/reels/ScrollingReel.h"

namespace Slots {

// A reel that `ReelGenerator` has built from a machine's configuration.
class LegacyReel : public ScrollingReel {
public:
    void OpenAt(std::int32_t stop) { _openingStop = stop; }  // before it is initialised; else anywhere

private:
    void BuildInitialWindow() override;
    Engine::Vector RestPosition() const override;
    void WarmPool();

    std::optional<std::int32_t> _openingStop;
};

}  // namespace Slots
