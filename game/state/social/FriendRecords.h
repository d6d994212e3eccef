#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/object/Clock.h"

namespace Slots {

struct FriendsList {  // a single friend, despite the name
    std::string playerId;
    Engine::Instant timestamp;
};

struct FriendRequest {
    std::string senderPlayerId, recipientPlayerId;
    Engine::Instant timestamp;
};

// The player's friends, and friend requests that are not answered yet.
struct FriendsInfo {
    std::vector<std::string> FriendIds() const;
    bool IsPlayerAFriend(std::string_view argPlayerId) const;
    bool DoesPlayerHavePendingFriendRequest(std::string_view argPlayerId) const;  // sent or received

    std::vector<std::shared_ptr<FriendsList>> friendsList;
    std::vector<std::shared_ptr<FriendRequest>> friendsRequestsOut, friendsRequestsIn;
};

struct FriendsInfoEnvelope {
    std::shared_ptr<Slots::FriendsInfo> FriendsInfo;
};

}  // namespace Slots
