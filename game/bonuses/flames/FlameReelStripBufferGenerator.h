#pragma once

#include <vector>

#include "game/reels/ReelStripBufferGenerator.h"

namespace Slots {

// Puts flames on a quarter of the strip's entries while the reel scrolls, and on the marks of the result when
// it lands.
class FlameReelStripBufferGenerator : public ReelStripBufferGenerator {
public:
    FlameReelStripBufferGenerator(IReelManagerOwner& owner, IReel& reel)
        : ReelStripBufferGenerator(owner, reel) {}

    std::vector<bool> FlameWindow;  // by visible row; empty while no result is known

    Symbol* GenerateBuffer() override;
    void ReelStripChanged(const std::vector<std::string>& reelStrip) override;

private:
    bool HasFlame(std::size_t index) const;

    std::vector<bool> _flameStrip;
};

}  // namespace Slots
