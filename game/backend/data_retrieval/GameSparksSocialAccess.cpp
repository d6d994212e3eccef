/*
 * Carries out the social requests: friends, friend codes, profile cards and profiles. It keeps no
 * state, so calls may come in any order and each result goes only to the callback given. Some
 * requests are built here and sent through AskBackend with a function that turns the reply into a
 * record; the rest are passed on to GSPlayerProfileUtils.
 */
#include "game/backend/data_retrieval/GameSparksSocialAccess.h"

#include "game/backend/events/AskBackend.h"
#include "game/backend/events/GSPlayerProfileUtils.h"
#include "game/backend/events/LogEventRequests.h"
#include "game/state/player/ProfileRecords.h"

namespace Slots {

using Services::GSData;

void GameSparksSocialAccess::GetRandomOnlinePlayers(std::int32_t argPlayerCount,
                                                    Receive<PlayerProfileCardListEnvelope> argCallback) {
    // The whole script data is the record here, so the general converter is enough.
    AskBackend(LogEventRequest_GetRecentPlayerProfileCards().Set_PlayerCount(argPlayerCount),
               std::move(argCallback), TheRecord<PlayerProfileCardListEnvelope>);
}

// This does not touch the friends list kept by the player information, so it can be used to look
// at another player's friends.
void GameSparksSocialAccess::GetPlayerFriends(const std::string& argPlayerId,
                                              Receive<FriendsInfo> argCallback) {
    GSPlayerProfileUtils::GetPlayerFriends(argPlayerId, std::move(argCallback));
}
void GameSparksSocialAccess::GetPlayerCardFromFriendCode(const std::string& argFriendCode,
                                                         Receive<PlayerProfileCardData> argResponseCallback) {
    GSPlayerProfileUtils::GetPlayerCardFromFriendCode(argFriendCode, std::move(argResponseCallback));
}
void GameSparksSocialAccess::GetPlayerFriendCode(
    const std::string& argPlayerId, const std::string& argRefreshFriendCode,
    std::function<void(const std::string&)> argResponseCallback) {
    GSPlayerProfileUtils::GetPlayerFriendCode(argPlayerId, argRefreshFriendCode,
                                              std::move(argResponseCallback));
}
void GameSparksSocialAccess::GetPlayerProfileCards(const std::vector<std::string>& argPlayerProfileIds,
                                                   Receive<PlayerProfileFriendDataList> argResponseCallback) {
    GSPlayerProfileUtils::GetPlayerProfileCards(argPlayerProfileIds, std::move(argResponseCallback));
}

void GameSparksSocialAccess::GetPlayerProfile(const std::string& argPlayerProfileId,
                                              Receive<PlayerProfileData> argResponseCallback) {
    AskBackend(LogEventRequest_GetPlayerProfile().Set_PlayerId(argPlayerProfileId),
               std::move(argResponseCallback), [](const GSData& scriptData) {
                   // The profile lies one level down in the reply, under "playerProfile", so the
                   // general converter used above would look in the wrong place.
                   return RecordOf<PlayerProfileData>(scriptData.GetGSData("playerProfile"));
               });
}

// Sends the card and the profile together as one update. The avatar and the ring come from the two
// id arguments and not from the card, so a new choice need not be written into the card first.
void GameSparksSocialAccess::UpdatePlayerProfileCard(
    std::shared_ptr<PlayerProfileData> argUpdateData, const std::string& argAvartarTypeId,
    const std::string& argAvatarRingTypeId,
    std::function<void(std::shared_ptr<UpdateInfo>, const std::string&)> argResponseCallback) {
    // The update data and both of its parts must be set, since they are dereferenced without a
    // check.
    const auto& card = *argUpdateData->PlayerProfileCard;
    const auto& profile = *argUpdateData->PlayerProfile;
    // Boost.JSON reads a braced list of pairs that each start with a string as an object, so this
    // gives {"card": {...}, "profile": {...}}. Keep each entry a pair of key and value, or that
    // level becomes an array.
    const GSData update(
        boost::json::object{{"card",
                             {{"playerId", card.PlayerID},
                              {"ringItemTypeId", argAvatarRingTypeId},
                              {"displayName", card.FriendName},
                              {"avatarItemTypeId", argAvartarTypeId}}},
                            {"profile", {{"gender", profile.Gender}, {"ageRange", profile.AgeRange}}}});
    // The player's id is passed separately as well as inside the card.
    GSPlayerProfileUtils::SendProfile(update, card.PlayerID, std::move(argResponseCallback));
}

}  // namespace Slots
