#pragma once

#include <cstdint>
#include <functional>
#include <memory>

#include "game/backend/events/GSPlayerResponse.h"

namespace Slots {

struct GSDailySpinWedge : GSPlayerResponse {
    std::int32_t value = -1;  // coins
};

// Where the daily wheel stops, and the extra coins.
struct GSDailySpinResponse : GSPlayerResponse {
    std::int32_t index = -1;  // the wedge at which the wheel stops
    std::shared_ptr<GSDailySpinWedge> result;
    std::int32_t friendAmount = 0;  // the number of friends who play the game
    std::int32_t bonusAmount = 0;   // extra coins for these friends
    std::int64_t leagueBonus = 0;
};

namespace GSDailySpinUtils {

// Calls back exactly once, with null if the backend fails. The coins are credited before.
void CollectDailySpin(std::function<void(std::shared_ptr<GSDailySpinResponse>)> callback);

}  // namespace GSDailySpinUtils
}  // namespace Slots
