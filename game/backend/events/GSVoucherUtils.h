#pragma once

#include <functional>
#include <memory>
#include <string>

#include "game/backend/events/GSPlayerResponse.h"

namespace Slots::GSVoucherUtils {

// Redeems the reward that a link has promised. Calls back exactly once, with null if the backend fails.
void RedeemReward(const std::string& rewardId,
                  std::function<void(std::shared_ptr<GSPlayerResponse>)> callback);

}  // namespace Slots::GSVoucherUtils
