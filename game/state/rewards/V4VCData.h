#pragma once

#include <cstdint>

namespace Slots {

// Coins for watching a video, as the global data has them.
struct V4VCData {
    std::int32_t Value = 0;  // coins
    std::int32_t VideoLimit = 0;
    std::int64_t RechargeSeconds = 0;
    std::int32_t VisualCoins = 0;  // that fly
};

}  // namespace Slots
