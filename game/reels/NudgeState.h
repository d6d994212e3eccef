#pragma once

#include <algorithm>
#include <cstdint>

namespace Slots {

// By how many rows a reel has to be moved after it has landed.
struct NudgeState {
    std::int32_t OffsetUp = 0;    // negative: two rows up are -2
    std::int32_t OffsetDown = 0;  // positive

    bool WillNudge() const { return OffsetDown > 0 || OffsetUp < 0; }
    void ApplyNudgeState(const NudgeState& other) {  // keeps the longer distance in each direction
        OffsetDown = std::max(OffsetDown, other.OffsetDown);
        OffsetUp = std::min(OffsetUp, other.OffsetUp);
    }
};

}  // namespace Slots
