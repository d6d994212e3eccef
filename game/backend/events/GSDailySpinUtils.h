#pragma once

#include <cstdint>
#include <functional>
#include <memory>

#include "game/backend/events/GSPlayerResponse.h"

namespace Slots {

struct GSDailySpinWedge : GSPlayerResponse {
    std::int32_t value = -1;  // coins
};

// Where the daily wheel stops, and what comes on top.
struct GSDailySpinResponse : GSPlayerResponse {
    std::int32_t index = -1;  // of the wedge
    std::shared_ptr<GSDailySpinWedge> result;
    std::int32_t friendAmount = 0;  // how many friends play
    std::int32_t bonusAmount = 0;   // coins for them
    std::int64_t leagueBonus = 0;
    std::int32_t consecutiveDay = -1;  // for which it has paid
};

namespace GSDailySpinUtils {

// Comes exactly once, with none if the backend fails. The coins have been credited by then.
void CollectDailySpin(std::function<void(std::shared_ptr<GSDailySpinResponse>)> callback);

}  // namespace GSDailySpinUtils
}  // namespace Slots
