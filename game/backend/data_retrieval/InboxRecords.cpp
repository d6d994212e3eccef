/*
 * Describes the inbox and gift records for conversion from JSON, and reads typed values out of
 * their loosely typed fields. Each `RECORD` lists a struct's fields, and `Named` ties a field to
 * its key in the JSON. The cooldown times stay text in the records and are parsed at each call.
 */
#include "game/backend/data_retrieval/InboxRecords.h"

#include "game/core/json/Record.h"
#include "game/core/json/RecordType.h"
#include "game/core/text/Parse.h"

namespace Slots {

RECORD(InboxMessage, (),
       (MessageId, Category, MessageType, HasBeenSeen, DisplayType, SenderCard, HeaderText, BodyText, Data,
        ExpireAt));
RECORD(GiftCollectMetaData, (), (SenderPlayerId, Coins));
RECORD(FriendRequestMetaData, (), (SenderPlayerId));
// Mind the capital D: `NextGiftSendCoolDown` here and `NextGiftSendCooldown` in
// `SendGiftsResponse` are different spellings, and each must match its struct.
RECORD(GiftingInfo, (), (NextGiftSendCoolDown, CanSendGifts));
RECORD(InboxMessageWrapper, (), (Messages, GiftingInfo))
    .Named("Messages", "messages")
    .Named("GiftingInfo", "giftingInfo");
// The messages lie one level deeper in this reply, under "result".
RECORD(InboxMessageWrapperWrapper, (), (Wrapper)).Named("Wrapper", "result");

RECORD(SentGiftsData, (), (PlayerId, Coins)).Named("PlayerId", "playerId").Named("Coins", "coins");
RECORD(SendGiftsResponse, (), (NextGiftSendCooldown, SentGiftsCount, GiftsSent, SentGiftsData))
    .Named("NextGiftSendCooldown", "nextGiftSendCooldown")
    .Named("SentGiftsCount", "sentGiftsCount")
    .Named("GiftsSent", "giftsSent")
    .Named("SentGiftsData", "sentGiftsData");
RECORD(SendGiftsWrapper, (), (Result)).Named("Result", "result");
RECORD(CollectGiftResponseData, (), (Coins, CompoundCoins))
    .Named("Coins", "coins")
    .Named("CompoundCoins", "compoundCoins");
RECORD(CollectAllGiftResponseData, (), (Coins, CompoundCoins, GiftsCollected))
    .Named("Coins", "coins")
    .Named("CompoundCoins", "compoundCoins")
    .Named("GiftsCollected", "giftsCollected");

GiftCollectMetaData InboxMessage::Payload() const {
    // Data that are missing or not an object give a payload with no sender and 0 coins instead of
    // a failed conversion.
    return Data.is_object() ? FromJson<GiftCollectMetaData>(Data) : GiftCollectMetaData();
}

Engine::Instant GiftingInfo::NextGiftSendCooldownDateTime() const {
    return GameUtils::ParseDateTime(NextGiftSendCoolDown, {});
}

Engine::Instant SendGiftsResponse::NextGiftSendCooldownTime() const {
    return GameUtils::ParseDateTime(NextGiftSendCooldown, {});
}

}  // namespace Slots
