/*
 * Reads league standings and rewards from the backend, and lets developers change a league. The
 * ranking queries only turn a part of the reply into records and leave the game state alone. State
 * changes in two places for players: TakeLeagueTimes stores the league's start and end, and
 * ProcessLeagueEnd hands out items and coins. The developers' functions all go through Change,
 * which reports the backend's errors as text.
 */
#include "game/backend/events/GSLeagueUtils.h"

#include "game/backend/events/AskBackend.h"
#include "game/backend/events/LogEventRequests.h"
#include "game/backend/events/RewardItems.h"
#include "game/state/GameState.h"
#include "game/state/player/Credit.h"
#include "game/state/social/LeagueRecords.h"

namespace Slots::GSLeagueUtils {

using Services::GSData;

void GetGlobalPlacementData(std::int32_t numberOfPlayers,
                            std::function<void(std::shared_ptr<GlobalRankingInfo>)> callback) {
    AskBackend(LogEventRequest_GetGlobalLeagueLeaders().Set_NumLeaders(numberOfPlayers), std::move(callback),
               [](const GSData& scriptData) {
                   return RecordOf<GlobalRankingInfo>(scriptData.GetGSData("globalLeagueLeaders"));
               });
}

void GetLeaguePlacementData(const std::string& LeagueBucketId,
                            std::function<void(std::shared_ptr<LeagueBucketInfo>)> callback) {
    AskBackend(
        LogEventRequest_GetLeagueBucket().Set_LbId(LeagueBucketId), std::move(callback),
        [](const GSData& scriptData) { return RecordOf<LeagueBucketInfo>(scriptData.GetGSData("result")); });
}

void GetLeagueRankRange(std::int32_t bottomRank, std::int32_t topRank,
                        std::function<void(std::optional<LeaguePlayers>)> callback) {
    AskBackend(LogEventRequest_GetLeagueStandings().Set_RankStart(bottomRank).Set_RankEnd(topRank),
               std::move(callback), [](const GSData& scriptData) -> std::optional<LeaguePlayers> {
                   const auto entries = scriptData.GetGSDataList("result");
                   // No list at all is a failure, but an empty list is a valid answer: the
                   // callback then gets a vector with no players.
                   if (!entries) return std::nullopt;
                   LeaguePlayers players;
                   for (const auto& entry : *entries)
                       players.push_back(RecordOf<PlayerProfileLeagueData>(entry));
                   return players;
               });
}

void GetLeagueEndRewards(std::function<void(std::shared_ptr<LeagueEndInfoContainer>)> successAction) {
    AskBackend(LogEventRequest_GetLeagueEndInfo(), std::move(successAction),
               TheRecord<LeagueEndInfoContainer>);
}

// GetLeagueEndRewards only hands its container to the callback. The times reach the game state
// when that container is passed here.
bool TakeLeagueTimes(const LeagueEndInfoContainer& league) {
    // Either level may be null. The stored times then stay as they were, since nothing is written
    // before the check.
    const auto status = league.LeagueEndInfo ? league.LeagueEndInfo->LeagueStatus : nullptr;
    if (!status) return false;
    TheGameState().LeagueStartTime = status->LeagueStartDateTime();
    TheGameState().LeagueEndTime = status->LeagueEndDateTime();
    return true;
}

void ProcessLeagueEnd(std::function<void(bool)> successAction) {
    AskBackend(LogEventRequest_CollectLeagueReward(), std::move(successAction),
               [](const GSData& scriptData) {
                   // The items are in the "result" member, but the coins are read from the whole
                   // reply.
                   AddItemsToInventory(scriptData.GetGSData("result"), "addedItems");
                   // Tells whether CreditReply returned a value, not how many coins there were, so
                   // a value of 0 still counts as success. On false, the items added above remain
                   // in the inventory.
                   return CreditReply(scriptData).has_value();
               },
               {.pays = true});
}

// ---- For developers ----

namespace {

// Sends the request directly rather than through AskBackend, since the callback needs the error
// text besides the success flag. `newItems` is captured as a bare pointer and read when the reply
// comes, so pass a string literal or something else that lives that long.
void Change(const Services::LogEventRequest& request, Finished finished, const char* newItems = "") {
    GSUtils::SendGSRequest(
        request, [finished = std::move(finished), newItems](const Services::LogEventResponse* response) {
            // Comes before the check for an empty callback, so the items are added even if nobody
            // waits for the result.
            if (response && !response->HasErrors()) AddItemsToInventory(response->ScriptData(), newItems);
            if (!finished) return;
            // A missing response must be ruled out before its errors are read. Each case returns
            // at once, which keeps it to a single call.
            if (!response) return finished(false, "Response is null");
            if (response->HasErrors()) return finished(false, response->Errors().Json());
            finished(true, "No Error");
        });
}

}  // namespace

void DebugSetPlayerLeague(const std::string& newLeague, Finished finished) {
    Change(LogEventRequest_DebugSetPlayerLeague().Set_NewLeague(newLeague), std::move(finished), "items");
}
void DebugSetLeagueRank(std::int32_t newRank, Finished finished) {
    Change(LogEventRequest_DebugSetLeagueRank().Set_NewRank(newRank), std::move(finished));
}
// The points travel as text and are not parsed here, and neither is the expiration date below. If
// the backend refuses them, its errors reach the callback as JSON.
void SetDebugLeaguePoints(const std::string& points, Finished finished) {
    Change(LogEventRequest_DebugSetPlayerLeaguesPoints().Set_LeaguePoints(points), std::move(finished));
}
void SetDebugLeagueExpiration(const std::string& expirationDate, Finished finished) {
    Change(LogEventRequest_DebugSetLeagueExpiration().Set_ExpirationDate(expirationDate),
           std::move(finished));
}
void StartDebugLeagueProcessing(Finished finished) {
    Change(LogEventRequest_DebugStartLeagueProcessing(), std::move(finished));
}

}  // namespace Slots::GSLeagueUtils
