#pragma once

#include <algorithm>
#include <cstdint>

namespace Slots {

// By how many rows a reel is to be moved after it has landed.
struct NudgeState {
    std::int32_t OffsetUp = 0;    // 0 or less: two rows up are -2
    std::int32_t OffsetDown = 0;  // 0 or more

    bool WillNudge() const { return OffsetDown > 0 || OffsetUp < 0; }
    void ApplyNudgeState(const NudgeState& other) {  // the longer way of both
        OffsetDown = std::max(OffsetDown, other.OffsetDown);
        OffsetUp = std::min(OffsetUp, other.OffsetUp);
    }
};

}  // namespace Slots
