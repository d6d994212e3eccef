/*
 * Makes up an answer to each inbox request on the spot. A callback runs before the called method
 * returns, so callers must be ready for it while they are still inside their own call.
 */
#include "game/backend/data_retrieval/MockInboxAccess.h"

#include "game/backend/data_retrieval/InboxRecords.h"
#include "game/core/text/Format.h"
#include "game/state/social/FriendRecords.h"

namespace Slots {

void MockInboxAccess::SendFriendRequest(const std::string&, const std::string&,
                                        std::function<void(std::shared_ptr<FriendsInfo>)> argCallback) {
    // A default record, not null, so a callback can read it without a check.
    argCallback(std::make_shared<FriendsInfo>());
}

void MockInboxAccess::SendGiftToFriends(std::function<void(std::shared_ptr<SendGiftsResponse>)> argCallback) {
    auto sent = std::make_shared<SendGiftsResponse>();
    // Counted from the moment of the call, so each call gives a cooldown that ends a day later.
    sent->NextGiftSendCooldown = ToText(Engine::Instant(Engine::Now() + std::chrono::days(1)), "o");
    sent->SentGiftsCount = 5;
    sent->GiftsSent = true;
    argCallback(std::move(sent));
}

void MockInboxAccess::CollectAllGifts(
    std::function<void(std::shared_ptr<CollectAllGiftResponseData>)> argCallback) {
    argCallback(std::make_shared<CollectAllGiftResponseData>());
}

void MockInboxAccess::CollectGift(const std::string&,
                                  std::function<void(std::shared_ptr<CollectGiftResponseData>)> argCallback) {
    argCallback(std::make_shared<CollectGiftResponseData>());
}

void MockInboxAccess::RetrieveInboxItems(
    std::string_view, std::function<void(std::shared_ptr<InboxMessageWrapper>)> argCallback) {
    // Set before the callback, which may already read the counts. They are fixed and don't depend
    // on the empty wrapper below.
    SetUnreadMessagesCount(100);
    SetUnreadGiftsCount(100);
    if (argCallback) argCallback(std::make_shared<InboxMessageWrapper>());
}

}  // namespace Slots
