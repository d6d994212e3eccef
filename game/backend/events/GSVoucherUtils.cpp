/*
 * Redeems a reward with a request that is marked as paying, and lets TakeOverPlayer turn the reply
 * into the callback's player response.
 */
#include "game/backend/events/GSVoucherUtils.h"

#include "game/backend/events/AskBackend.h"
#include "game/backend/events/LogEventRequests.h"

namespace Slots {

void GSVoucherUtils::RedeemReward(const std::string& rewardId,
                                  std::function<void(std::shared_ptr<GSPlayerResponse>)> callback) {
    AskBackend(LogEventRequest_RedeemReward().Set_RewardId(rewardId), std::move(callback), TakeOverPlayer,
               {.pays = true});
}

}  // namespace Slots
