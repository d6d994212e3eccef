#include "game/backend/data_retrieval/GameSparksClubAccess.h"

#include "game/backend/data_retrieval/ExternalDataRepository.h"
#include "game/backend/data_retrieval/IPlayerInformation.h"
#include "game/backend/events/AskBackend.h"
#include "game/backend/events/LogEventRequests.h"
#include "game/core/logging/Logger.h"
#include "game/social/clubs/ClubRecords.h"

namespace Slots {
namespace {

using Services::GSData;

const Logger clubLogger("GameSparksClubAccess");

// The backend has no form yet in which it tells of a single club.
std::shared_ptr<IClub> ReadClub(const GSData&) { return nullptr; }

}  // namespace

void GameSparksClubAccess::CreateClub(const std::string& clubName, const std::string& clubMotto,
                                      const std::string& theme, const std::string& accessibility,
                                      std::int32_t minimumLevel, std::int32_t inactivityLimit,
                                      const std::string& emblem) {
    AskBackend(LogEventRequest_CreateClub()
                   .Set_ClubName(clubName)
                   .Set_ClubMotto(clubMotto)
                   .Set_Accessibility(accessibility)
                   .Set_Emblem(emblem)
                   .Set_InactivityLimit(inactivityLimit)
                   .Set_MinLevel(minimumLevel)
                   .Set_Theme(theme),
               std::function<void()>(),
               [](const Services::LogEventResponse& response) {
                   ExternalDataRepository::Instance().PlayerInformation().JoinedClub();
                   clubLogger.Info("Club Creation Response: " + response.Json());
               },
               {.refusal = "Club Creation Response: "});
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
    std::function<void(const std::vector<ClubSearchResult>&)> clubSearchResult) {
    AskBackend(LogEventRequest_SearchClubs().Set_QueryObject(searchRequest.ClubSearchRequestObject()),
               std::move(clubSearchResult), [](const GSData& scriptData) {
                   const auto reply = FromJson<ClubSearchDeserializedResponse>(scriptData.Members());
                   return std::vector<ClubSearchResult>(reply.clubs.begin(), reply.clubs.end());
               });
}

void GameSparksClubAccess::ApplyToJoinClub(const std::string&) { clubLogger.Info("Applying to Club"); }
void GameSparksClubAccess::JoinClub(const std::string&) { clubLogger.Info("Joining Club"); }

}  // namespace Slots
