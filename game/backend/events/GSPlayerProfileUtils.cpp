/*
 * Queries friends and profile cards, and sends profile changes to the backend. The queries turn
 * parts of the reply into records and store nothing. Updates take one path:
 * UpdatePlayerProfileCard builds the backend's form of a profile and leaves the rest to
 * SendProfile, which also accepts such a form from other callers and can tell why an update
 * failed.
 */
#include "game/backend/events/GSPlayerProfileUtils.h"

#include "game/backend/events/AskBackend.h"
#include "game/backend/events/LogEventRequests.h"
#include "game/state/player/ProfileRecords.h"
#include "game/state/social/FriendRecords.h"

namespace Slots::GSPlayerProfileUtils {
namespace {

using Services::GSData;

// A reply that cannot be read as an envelope and an envelope without friends both come out as
// null, so the callers have one case to check.
std::shared_ptr<FriendsInfo> FriendsIn(const GSData& scriptData) {
    const auto envelope = RecordOf<FriendsInfoEnvelope>(scriptData);
    return envelope ? envelope->FriendsInfo : nullptr;
}

// A list in the form that the backend expects: ["a" ,"b" ]
std::string ListText(const std::vector<std::string>& ids) {
    // The first id adds "a" and a space, the second a comma, "b" and a space, which puts each
    // comma after the space. Serializing each id adds the quotes and escapes special characters.
    // Without ids the result is [].
    std::string text;
    for (const auto& id : ids)
        text += (text.empty() ? "" : ",") + boost::json::serialize(boost::json::string(id)) + " ";
    return "[" + text + "]";
}

}  // namespace

void GetPlayerFriends(const std::string& playerId,
                      std::function<void(std::shared_ptr<FriendsInfo>)> callback) {
    AskBackend(LogEventRequest_GetFriendsInfo().Set_PlayerId(playerId), std::move(callback), FriendsIn);
}

void GetPlayerFriendCode(const std::string& playerId, const std::string& refreshFriendCode,
                         std::function<void(const std::string&)> callback) {
    AskBackend(
        LogEventRequest_GetFriendCode().Set_PlayerId(playerId).Set_RefreshFriendCode(refreshFriendCode),
        std::move(callback),
        [](const GSData& scriptData) { return scriptData.GetString("friendCode").value_or(""); });
}

void GetPlayerCardFromFriendCode(const std::string& friendCode,
                                 std::function<void(std::shared_ptr<PlayerProfileCardData>)> callback) {
    AskBackend(LogEventRequest_GetPlayerProfileCardForFriendCode().Set_FriendCode(friendCode),
               std::move(callback), [](const GSData& scriptData) {
                   return RecordOf<PlayerProfileCardData>(scriptData.GetGSData("playerProfileCard"));
               });
}

void GetPlayerProfileCards(const std::vector<std::string>& playerIds,
                           std::function<void(std::shared_ptr<PlayerProfileFriendDataList>)> callback) {
    AskBackend(LogEventRequest_GetPlayerProfileCards().Set_PlayerIds(ListText(playerIds)),
               std::move(callback), TheRecord<PlayerProfileFriendDataList>);
}

void UpdatePlayerProfileCard(const PlayerProfileData& updateData,
                             std::function<void(std::shared_ptr<UpdateInfo>)> callback) {
    // Both parts are dereferenced at once, so the caller must have set the card as well as the
    // profile, even to change just one of them.
    const auto& card = *updateData.PlayerProfileCard;
    const auto& profile = *updateData.PlayerProfile;
    // Boost.JSON makes an object of a list whose elements are all pairs that start with a string.
    // Keep each entry a key with one value, or that level turns into an array.
    const GSData update(
        boost::json::object{{"card",
                             {{"playerId", card.PlayerID},
                              {"ring", card.PlayerRingURL},
                              {"displayName", card.FriendName},
                              {"avatar", card.AvatarURL},
                              {"ringRotates", card.RingRotates}}},
                            {"profile", {{"gender", profile.Gender}, {"ageRange", profile.AgeRange}}}});
    // The card's own id goes along separately, because SendProfile writes it into the returned
    // card. The reason for a failure is dropped here; callers who need it use SendProfile.
    SendProfile(update, card.PlayerID,
                [callback = std::move(callback)](std::shared_ptr<UpdateInfo> info, const std::string&) {
                    if (callback) callback(std::move(info));
                });
}

void SendProfile(const GSData& playerProfile, const std::string& playerId,
                 std::function<void(std::shared_ptr<UpdateInfo>, const std::string&)> callback) {
    // Works on the raw response instead of using AskBackend, because the error text has to be read
    // from it when the update fails.
    GSUtils::SendGSRequest(
        LogEventRequest_UpdatePlayerProfile().Set_PlayerProfile(playerProfile),
        [playerId, callback = std::move(callback)](const Services::LogEventResponse* response) {
            std::shared_ptr<UpdateInfo> info;
            // `info` stays null unless the reply is a success and holds a readable result, so it
            // alone stands for success below.
            if (HasSucceeded(response, nullptr))
                Try("reading an updated profile", [&] {
                    info = RecordOf<UpdateInfo>(response->ScriptData().GetGSData("result"));
                    // The card gets the id that the caller passed in, whatever the reply had
                    // there.
                    if (info && info->ProfileCardData) info->ProfileCardData->PlayerID = playerId;
                });
            if (!callback) return;
            // The reason is looked up only if there is a response but no result. With a result, or
            // without any response, the text is empty, so callers should test the pointer and not
            // the text.
            callback(info, info || !response ? "" : response->Errors().GetString("error").value_or(""));
        });
}

void ForceOtherPlayerToBeFriends(
    const std::string& sendingPlayerId, const std::string& playerId,
    std::function<void(std::optional<std::vector<std::shared_ptr<FriendsList>>>)> callback) {
    using Friends = std::vector<std::shared_ptr<FriendsList>>;
    AskBackend(
        LogEventRequest_DebugMakeFriends().Set_PlayerId(sendingPlayerId).Set_RecipientPlayerId(playerId),
        std::move(callback), [](const GSData& scriptData) -> std::optional<Friends> {
            // Only the list inside the record is passed on. No record gives nothing, while a
            // record without friends gives an empty list.
            const auto friends = FriendsIn(scriptData);
            return friends ? std::optional(friends->friendsList) : std::nullopt;
        });
}

}  // namespace Slots::GSPlayerProfileUtils
