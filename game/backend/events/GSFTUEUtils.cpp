/*
 * Two backend calls whose replies change the client's state before the callback hears of them. The
 * end of the tutorial puts items into the inventory; entering the lobby refreshes the sale banner,
 * the lobby data and the friends list. What the reader lambda returns becomes the callback's
 * argument.
 */
#include "game/backend/events/GSFTUEUtils.h"

#include "game/backend/data_retrieval/ExternalDataRepository.h"
#include "game/backend/data_retrieval/IPlayerInformation.h"
#include "game/backend/events/AskBackend.h"
#include "game/backend/events/LobbyReply.h"
#include "game/backend/events/LogEventRequests.h"
#include "game/backend/events/RewardItems.h"
#include "game/state/GameState.h"
#include "game/state/social/FriendRecords.h"

namespace Slots::GSFTUEUtils {

using Services::GSData;

void ClientFTUEComplete(std::function<void(bool)> callback) {
    AskBackend(LogEventRequest_SetClientFTUEComplete(), std::move(callback), [](const GSData& scriptData) {
        AddItemsToInventory(scriptData, "addedItems");
        return true;
    });
}

void CallGSEnterLobby(std::function<void(std::optional<int>)> callback) {
    AskBackend(LogEventRequest_EnterLobby(), std::move(callback),
               [](const GSData& scriptData) {
                   // A missing flag counts as false, so a banner turned on by an earlier reply
                   // goes off again.
                   TheGameState().ShowSaleBanner = scriptData.GetBoolean("displaySaleBanner").value_or(false);
                   TakeOverLobbyReply(scriptData);
                   // Without this member the friends list from before stays in place.
                   if (const auto friends = scriptData.GetGSData("friendsInfo"))
                       ExternalDataRepository::Instance().PlayerInformation().SetFriendsList(
                           RecordOf<FriendsInfo>(friends));
                   // A missing count becomes 0, which keeps the empty optional free to mean
                   // failure.
                   return scriptData.GetInt("inboxMessageCount").value_or(0);
               },
               {.refusal = "Could not call EnterLobby: "});
}

}  // namespace Slots::GSFTUEUtils
