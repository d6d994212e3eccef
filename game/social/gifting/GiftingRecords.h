#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

#include "engine/object/Clock.h"

namespace Slots {

// A gift of coins from a friend, or from the house.
struct FriendGiftData {
    Engine::Instant GetDateTime() const;  // unreadable: the very first moment

    std::string id;  // the house's: "vavur"
    bool collected = false;
    std::string senderName, senderProfileUrl;
    std::string timeSent;
    std::int64_t coins = 0;
};

struct SendableFriendData {
    std::string fbId, profilePic, displayName;
};

// Which gifts the player can collect, and to whom he can send some.
struct GiftingData {
    std::vector<std::shared_ptr<FriendGiftData>> SortedAllFriendsGiftData() const;  // the newest first

    std::int32_t giftsAvailable = 0;  // from friends, today
    bool canRedeemVavur = false;      // that of the house
    std::int32_t sendGiftsFriendsLimit = 0;
    std::int32_t totalFriends = 0;
    std::vector<SendableFriendData> sendableFriends;
    std::vector<std::shared_ptr<FriendGiftData>> gifts;
};

struct GiftingDataContainer {
    std::shared_ptr<GiftingData> giftData;
};

}  // namespace Slots
