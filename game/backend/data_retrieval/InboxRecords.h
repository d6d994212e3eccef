#pragma once

#include <boost/json/value.hpp>

#include <cstdint>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/object/Clock.h"

namespace Slots {

struct GiftCollectMetaData;
struct PlayerProfileCardData;

// An announcement, a friend request, or a gift of coins.
struct InboxMessage {
    static constexpr std::string_view CATEGORY_INBOX = "DEFAULT", CATEGORY_GIFT = "GIFT";
    static constexpr std::string_view MESSAGE_TYPE_ANNOUNCEMENT = "ANNOUNCEMENT",
                                      MESSAGE_TYPE_FRIEND_REQUEST = "FRIENDREQUEST",
                                      MESSAGE_TYPE_READ = "READMESSAGE";
    static constexpr std::string_view DISPLAY_TYPE_DEFAULT = "DEFAULT", DISPLAY_TYPE_VIP = "VIP";

    // The part of `Data` that fits; for a friend request only the sender.
    GiftCollectMetaData Payload() const;

    std::string MessageId;
    std::string Category, MessageType;
    bool HasBeenSeen = false;
    std::string DisplayType;
    std::shared_ptr<PlayerProfileCardData> SenderCard;
    std::string HeaderText, BodyText;
    boost::json::value Data;  // one of the two records below, depending on the type
    Engine::Instant ExpireAt;
};

struct GiftCollectMetaData {
    std::string SenderPlayerId;
    std::int64_t Coins = 0;
};
struct FriendRequestMetaData {
    std::string SenderPlayerId;
};

// Whether the player can send the daily gifts.
struct GiftingInfo {
    Engine::Instant NextGiftSendCooldownDateTime() const;  // `Engine::Instant{}` if the text is unreadable

    std::string NextGiftSendCoolDown;
    bool CanSendGifts = false;
};

struct InboxMessageWrapper {
    std::vector<std::shared_ptr<InboxMessage>> Messages;
    std::shared_ptr<Slots::GiftingInfo> GiftingInfo;
};
struct InboxMessageWrapperWrapper {
    std::shared_ptr<InboxMessageWrapper> Wrapper;
};

// ---- Sending and collecting gifts ----

struct SentGiftsData {
    std::string PlayerId;
    std::int64_t Coins = 0;
};
struct SendGiftsResponse {
    Engine::Instant NextGiftSendCooldownTime() const;  // `Engine::Instant{}` if the text is unreadable

    std::string NextGiftSendCooldown;
    std::int32_t SentGiftsCount = 0;
    bool GiftsSent = false;
    std::vector<Slots::SentGiftsData> SentGiftsData;
};
struct SendGiftsWrapper {
    std::shared_ptr<SendGiftsResponse> Result;
};

struct CollectGiftResponseData {
    std::int64_t Coins = 0;
    std::int64_t CompoundCoins = 0;  // what the player gets, including the league's bonus
};
struct CollectAllGiftResponseData {
    std::int64_t Coins = 0, CompoundCoins = 0;
    std::int32_t GiftsCollected = 0;
};

}  // namespace Slots
