/*
 * Sends club requests to the backend and turns the replies into clubs, search results or a short
 * answer text. Requests that change something go through AskForChange, which books the cost that
 * the reply names, tells the player's information and then calls the answer. Lookups go through
 * AskBackend with a function that reads the reply, and the check of a new club's name sends its
 * request directly. In answers an empty text means success; anything else is the backend's reason
 * or NO_ANSWER.
 */
#include "game/backend/data_retrieval/GameSparksClubAccess.h"

#include "game/backend/data_retrieval/ExternalDataRepository.h"
#include "game/backend/data_retrieval/IPlayerInformation.h"
#include "game/backend/events/AskBackend.h"
#include "game/backend/events/LogEventRequests.h"
#include "game/core/logging/Logger.h"
#include "game/state/player/Credit.h"
#include "game/state/social/Club.h"

namespace Slots {
namespace {

using Services::GSData;

const Logger clubLogger("GameSparksClubAccess");

// Gives null if the record of the club can't be read from the reply, so those who ask for a club
// must expect null.
std::shared_ptr<IClub> ReadClub(const GSData& scriptData) {
    const auto club = RecordOf<ClubDeserializedResponse>(scriptData.GetGSData("club"));
    return club ? std::make_shared<Club>(*club) : nullptr;
}

// Why a request was refused. Most requests have no reasons that concern the player, but these do.
std::optional<std::string> ReasonOf(const Services::LogEventResponse* response) {
    return response ? response->Errors().GetString("club") : std::nullopt;
}

// Success takes both a reply without errors and a cost in it. A cost of 500 credits -500 coins and
// answers with an empty text; a cost of 0 is a success too, because the code tests whether the
// cost is there, not its value.
void AskForChange(const Services::LogEventRequest& request, IClubsAccess::Answer answer) {
    const auto read = [answer = std::move(answer)](const Services::LogEventResponse* response) {
        const auto reason = ReasonOf(response);
        const bool isDone = response && !response->HasErrors();
        const auto cost = isDone ? response->ScriptData().GetLong("cost") : std::nullopt;
        // Thrown before anything is booked or answered: without a cost the coins to take are
        // unknown.
        if (isDone && !cost) throw GSUtils::UnreadableReply();
        if (cost) Credit({.coins = -*cost});
        if (!cost && !reason) Settle();  // the change may have been booked, although the reply doesn't say so
        ExternalDataRepository::Instance().PlayerInformation().JoinedClub();
        // Comes last, so the caller reacts after the coins are booked and the player's information
        // has been told.
        if (answer) answer(cost ? "" : reason.value_or("NO_ANSWER"));
    };
    GSUtils::SendGSRequest(request, read, UntilAnswered());
}

}  // namespace

void GameSparksClubAccess::CheckNewClub(const std::string& clubName, const std::string& clubMotto,
                                        Answer answer) {
    GSUtils::SendGSRequest(LogEventRequest_CheckNewClub().Set_ClubName(clubName).Set_ClubMotto(clubMotto),
                           [answer = std::move(answer)](const Services::LogEventResponse* response) {
                               // Nothing is booked here, so a reply without errors is enough and
                               // no cost is expected.
                               const bool isGranted = response && !response->HasErrors();
                               answer(isGranted ? "" : ReasonOf(response).value_or("NO_ANSWER"));
                           });
}

void GameSparksClubAccess::CreateClub(const std::string& clubName, const std::string& clubMotto,
                                      const std::string& theme, const std::string& accessibility,
                                      std::int32_t minimumLevel, std::int32_t inactivityLimit,
                                      const std::string& emblem, Answer answer) {
    AskForChange(LogEventRequest_CreateClub()
                     .Set_ClubName(clubName)
                     .Set_ClubMotto(clubMotto)
                     .Set_Accessibility(accessibility)
                     .Set_Emblem(emblem)
                     .Set_InactivityLimit(inactivityLimit)
                     .Set_MinLevel(minimumLevel)
                     .Set_Theme(theme),
                 std::move(answer));
}

void GameSparksClubAccess::GetClub(const std::string& clubId,
                                   std::function<void(std::shared_ptr<IClub>)> clubReceivedCallback) {
    AskBackend(LogEventRequest_GetClubById().Set_ClubId(clubId), std::move(clubReceivedCallback), ReadClub);
}

void GameSparksClubAccess::GetClubByMemberId(
    const std::string& playerId, std::function<void(std::shared_ptr<IClub>)> clubReceivedCallback) {
    AskBackend(LogEventRequest_GetClubByMemberId().Set_MemberId(playerId), std::move(clubReceivedCallback),
               ReadClub);
}

void GameSparksClubAccess::SearchClubs(
    const ClubSearchRequest& searchRequest,
    std::function<void(std::optional<std::vector<ClubSearchResult>>)> clubSearchResult) {
    AskBackend(LogEventRequest_SearchClubs().Set_QueryObject(searchRequest.ClubSearchRequestObject()),
               std::move(clubSearchResult), [](const GSData& scriptData) {
                   // The list of clubs is read from the top level of the script data, unlike a
                   // single club, which lies under "club".
                   const auto reply = FromJson<ClubSearchDeserializedResponse>(scriptData.Members());
                   return std::vector<ClubSearchResult>(reply.clubs.begin(), reply.clubs.end());
               });
}

void GameSparksClubAccess::ApplyToJoinClub(const std::string& clubId, Answer answer) {
    clubLogger.Info("Applying to Club");
    AskForChange(LogEventRequest_PostClubApplication().Set_ClubId(clubId), std::move(answer));
}

void GameSparksClubAccess::JoinClub(const std::string& clubId, Answer answer) {
    clubLogger.Info("Joining Club");
    AskForChange(LogEventRequest_JoinClub().Set_ClubId(clubId), std::move(answer));
}

void GameSparksClubAccess::LeaveClub(Answer answer) {
    // The answer is wrapped so that LeftClub is called only on success, after AskForChange has
    // booked the cost and before the caller hears of it.
    AskForChange(LogEventRequest_LeaveClub(), [answer = std::move(answer)](const std::string& refusal) {
        if (refusal.empty()) ExternalDataRepository::Instance().PlayerInformation().LeftClub();
        answer(refusal);
    });
}

void GameSparksClubAccess::Donate(std::int64_t coins, Answer answer) {
    // The coins taken are those that the reply gives as the cost, not this argument.
    AskForChange(LogEventRequest_PostClubDonation().Set_CoinAmount(coins), std::move(answer));
}

}  // namespace Slots
