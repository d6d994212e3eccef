#pragma once

#include <cstdint>

namespace Slots {

// The reward for watching a video ("V4VC", video for virtual currency), from the global data.
struct V4VCData {
    std::int32_t Value = 0;  // coins
    std::int32_t VideoLimit = 0;
    std::int64_t RechargeSeconds = 0;
    std::int32_t VisualCoins = 0;  // how many coins fly on the screen
};

}  // namespace Slots
