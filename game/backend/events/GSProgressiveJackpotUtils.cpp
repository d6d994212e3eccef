/*
 * Sends the developers' request for a jackpot tier through AskBackend, and leaves it to Success to
 * supply the bool for the callback.
 */
#include "game/backend/events/GSProgressiveJackpotUtils.h"

#include "game/backend/events/AskBackend.h"
#include "game/backend/events/LogEventRequests.h"

namespace Slots {

void GSProgressiveJackpotUtils::SetPersonalProgressiveWin(const std::string& tierName,
                                                          std::function<void(bool)> callback) {
    AskBackend(LogEventRequest_DebugSetPersProgTierWin().Set_TierName(tierName), std::move(callback),
               Success);
}

}  // namespace Slots
