#pragma once

#include <functional>
#include <memory>
#include <string>

#include "game/backend/events/GSPlayerResponse.h"

namespace Slots::GSVoucherUtils {

// A reward that a link has promised. Comes exactly once, with none if the backend fails.
void RedeemReward(const std::string& rewardId,
                  std::function<void(std::shared_ptr<GSPlayerResponse>)> callback);

}  // namespace Slots::GSVoucherUtils
