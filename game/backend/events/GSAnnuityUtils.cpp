/*
 * Sends the annuity requests through AskBackend and keeps the fetched annuity in the game state.
 * Collecting takes its analytics values from that stored copy, not from its own reply, so
 * GetAnnuityData has to run earlier for the event to be sent.
 */
#include "game/backend/events/GSAnnuityUtils.h"

#include "game/analytics/AnalyticsDispatcher.h"
#include "game/backend/events/AskBackend.h"
#include "game/backend/events/LogEventRequests.h"
#include "game/core/text/Format.h"
#include "game/state/GameState.h"
#include "game/state/ServerDateTime.h"
#include "game/state/player/Credit.h"
#include "game/state/rewards/AnnuityData.h"

namespace Slots::GSAnnuityUtils {

using Services::GSData;

void GetAnnuityData(std::function<void()> callback) {
    AskBackend(LogEventRequest_GetAnnuityData(), std::move(callback),
               [](const GSData& scriptData) {
                   // A reply without data sets this to null. After a refusal or an unreadable
                   // reply the old container stays, and the callback runs all the same, so it
                   // can't tell these cases apart.
                   TheGameState().AnnuityDataContainer = RecordOf<AnnuityDataContainer>(scriptData);
               },
               {.refusal = "GetAnnuityData GS responsed ERROR : "});
}

// With `pays` set, a lost answer or an exception while reading repeats the request, and a refusal
// settles the account.
void CollectAnnuityReward(std::function<void(bool)> callback) {
    AskBackend(LogEventRequest_CollectAnnuityReward(), std::move(callback),
               [](const GSData& scriptData) {
                   if (!CreditReply(scriptData)) return false;
                   const auto& container = TheGameState().AnnuityDataContainer;
                   // The reply has been credited by now, so a missing annuity only skips the
                   // analytics event and the result is still true.
                   if (!container || !container->currentAnnuityData) return true;
                   const CurrentAnnuityData& annuity = *container->currentAnnuityData;
                   AnalyticsDispatcher::Dispatch(
                       AnalyticsDispatcher::CreateBasicEvent("annuityCoinCollect")
                           .AddParameter("annuityCollectTime", ToText(ServerDateTime::Instance().Now()))
                           .AddParameter("transactionID", annuity.transactionId)
                           .AddParameter("coinOut", annuity.GetDailyCoinRewardWithLeagueBonus())
                           .AddParameter("vipPointsOut", 0));
                   return true;
               },
               {.refusal = "CollectAnnuityReward GS responsed ERROR : ", .pays = true});
}

// True means that the backend accepted the request. The stored annuity isn't touched by the debug
// calls; GetAnnuityData has to fetch the change.
void DebugClearAnnuityData(std::function<void(bool)> callback) {
    AskBackend(LogEventRequest_DebugClearAnnuityData(), std::move(callback), Success,
               {.refusal = "DebugClearAnnuityData() Errors = "});
}
void DebugResetAnnuityTimer(std::function<void(bool)> callback) {
    AskBackend(LogEventRequest_DebugResetAnnuityTimer(), std::move(callback), Success,
               {.refusal = "DebugResetAnnuityTimer() Errors = "});
}
void DebugSetAnnuityDaysLeft(std::int64_t daysLeft, std::function<void(bool)> callback) {
    AskBackend(LogEventRequest_DebugSetAnnuityDaysLeft().Set_DaysLeft(daysLeft), std::move(callback), Success,
               {.refusal = "DebugSetAnnuityDaysLeft() Errors = "});
}

}  // namespace Slots::GSAnnuityUtils
