#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

#include "engine/object/Clock.h"

namespace Slots {

// A gift of coins from a friend, or from the house.
struct FriendGiftData {
    static constexpr const char* kHouseGiftId = "vavur";
    bool IsOfTheHouse() const { return id == kHouseGiftId; }
    Engine::Instant GetDateTime() const;  // unreadable: the very first moment

    std::string id;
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
    int GiftsRemaining() const { return giftsAvailable + canRedeemVavur; }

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

// Both configurations are read anew each time. Where the backend has none, these values hold.
struct GiftingConfig {
    static GiftingConfig Read();

    bool enabled = false;
    std::int32_t friendGiftsCollectLimit = 0;        // a day
    std::string giftingSendText, giftingInviteText;  // what Facebook tells the friends
};

struct FriendPickerConfig {
    static FriendPickerConfig Read();
    std::int32_t GetFriendsLimit() const;  // that a page lists on this device

    std::int32_t inviteDefaultSelected = 0, sendGiftsDefaultSelected = 0;
    std::int32_t slowFriendsLimit = 50, normalFriendsLimit = 200;
};

// A friend in a list to pick from.
struct FriendPickerData {
    std::string id, pictureUrl, name;
    bool isSelected = false;
    bool isActive = true;  // the search has not left him out
};

}  // namespace Slots
