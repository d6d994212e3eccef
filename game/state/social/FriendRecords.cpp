/*
 * Describes friends and friend requests for JSON and answers questions about them by searching the
 * lists from the start. The entries are used without a null test, so the lists must not hold null
 * pointers.
 */
#include "game/state/social/FriendRecords.h"

#include <algorithm>

#include "game/core/json/RecordType.h"

namespace Slots {

RECORD(FriendsList, (), (playerId, timestamp));
RECORD(FriendRequest, (), (senderPlayerId, recipientPlayerId, timestamp));
RECORD(FriendsInfo, (), (friendsList, friendsRequestsOut, friendsRequestsIn));
RECORD(FriendsInfoEnvelope, (), (FriendsInfo));

std::vector<std::string> FriendsInfo::FriendIds() const {
    std::vector<std::string> ids;
    for (const auto& one : friendsList) ids.push_back(one->playerId);
    return ids;
}

bool FriendsInfo::IsPlayerAFriend(std::string_view argPlayerId) const {
    return std::ranges::any_of(friendsList, [&](const auto& one) { return one->playerId == argPlayerId; });
}

// The other player is the recipient of a sent request, but the sender of a received one, so the
// two lists are compared by different members.
bool FriendsInfo::DoesPlayerHavePendingFriendRequest(std::string_view argPlayerId) const {
    return std::ranges::any_of(
               friendsRequestsOut,
               [&](const auto& request) { return request->recipientPlayerId == argPlayerId; }) ||
           std::ranges::any_of(friendsRequestsIn,
                               [&](const auto& request) { return request->senderPlayerId == argPlayerId; });
}

}  // namespace Slots
