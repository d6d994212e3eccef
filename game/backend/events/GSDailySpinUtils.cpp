/*
 * Asks for the daily spin, credits what the reply pays and hands the result to the callback.
 */
#include "game/backend/events/GSDailySpinUtils.h"

#include "game/backend/events/AskBackend.h"
#include "game/backend/events/LogEventRequests.h"
#include "game/core/json/RecordType.h"
#include "game/state/player/Credit.h"

namespace Slots {

RECORD(GSDailySpinWedge, (GSPlayerResponse), (value));
RECORD(GSDailySpinResponse, (GSPlayerResponse), (index, result, friendAmount, bonusAmount, leagueBonus));

void GSDailySpinUtils::CollectDailySpin(std::function<void(std::shared_ptr<GSDailySpinResponse>)> callback) {
    AskBackend(LogEventRequest_GetDailySpin(), std::move(callback),
               [](const Services::GSData& scriptData) {
                   // Credited before the callback runs, which therefore only needs to show the
                   // result. It gets the record whatever CreditReply returns.
                   CreditReply(scriptData);
                   return RecordOf<GSDailySpinResponse>(scriptData);
               },
               {.pays = true});
}

}  // namespace Slots
