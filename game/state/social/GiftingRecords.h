#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

#include "engine/object/Clock.h"

namespace Slots {

// A gift of coins from a friend, or from the game itself ("the house").
struct FriendGiftData {
    static constexpr const char* kHouseGiftId = "vavur";
    bool IsOfTheHouse() const { return id == kHouseGiftId; }
    Engine::Instant GetDateTime() const;  // `Engine::Instant{}` if the text is unreadable

    std::string id;
    bool collected = false;
    std::string senderName, senderProfileUrl;
    std::string timeSent;
    std::int64_t coins = 0;
};

struct SendableFriendData {
    std::string fbId, profilePic, displayName;
};

// Gifts that the player can collect, and friends to whom some can be sent.
struct GiftingData {
    std::vector<std::shared_ptr<FriendGiftData>> SortedAllFriendsGiftData() const;  // the newest first
    int GiftsRemaining() const { return giftsAvailable + canRedeemVavur; }

    std::int32_t giftsAvailable = 0;  // gifts from friends that can be collected today
    bool canRedeemVavur = false;      // the same for the gift of the house
    std::int32_t sendGiftsFriendsLimit = 0;
    std::int32_t totalFriends = 0;
    std::vector<SendableFriendData> sendableFriends;
    std::vector<std::shared_ptr<FriendGiftData>> gifts;
};

struct GiftingDataContainer {
    std::shared_ptr<GiftingData> giftData;
};

// The two configurations below are read anew with each `Read`. Members that the backend doesn't have keep
// these values.
struct GiftingConfig {
    static GiftingConfig Read();

    bool enabled = false;
    std::int32_t friendGiftsCollectLimit = 0;        // per day
    std::string giftingSendText, giftingInviteText;  // the texts that Facebook shows to the friends
};

struct FriendPickerConfig {
    static FriendPickerConfig Read();
    std::int32_t GetFriendsLimit() const;  // how many friends a page lists on this device

    std::int32_t inviteDefaultSelected = 0, sendGiftsDefaultSelected = 0;
    std::int32_t slowFriendsLimit = 50, normalFriendsLimit = 200;
};

// A friend in a list from which the player can choose.
struct FriendPickerData {
    std::string id, pictureUrl, name;
    bool isSelected = false;
    bool isActive = true;  // false while the search hides the friend
};

}  // namespace Slots
