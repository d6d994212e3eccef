/*
 * Holds the inbox counts between requests and declares the requests that change them. The counts
 * start at 0, are set anew by each retrieved inbox and go down as gifts and messages are taken, so
 * reading them needs no request.
 */
#pragma once

#include "engine/object/Object.h"
#include "game/backend/data_retrieval/IInboxAccess.h"

namespace Slots {

class GameSparksInboxAccess : public IInboxAccess, public Engine::Object {
public:
    std::int32_t UnreadInboxItemCount() const override { return _unreadMessagesCount + _unreadGiftsCount; }
    std::int32_t UnreadMessagesCount() const override { return _unreadMessagesCount; }
    // The setters change only the number: OnInboxUpdateAction is not called, and the next
    // retrieved inbox overwrites it.
    void SetUnreadMessagesCount(std::int32_t count) override { _unreadMessagesCount = count; }
    std::int32_t UnreadGiftsCount() const override { return _unreadGiftsCount; }
    void SetUnreadGiftsCount(std::int32_t count) override { _unreadGiftsCount = count; }

    void SendFriendRequest(const std::string& argSendingPlayerId, const std::string& argPlayerId,
                           std::function<void(std::shared_ptr<FriendsInfo>)> argCallback) override;
    void SendGiftToFriends(std::function<void(std::shared_ptr<SendGiftsResponse>)> argCallback) override;
    void CollectAllGifts(
        std::function<void(std::shared_ptr<CollectAllGiftResponseData>)> argCallback) override;
    void CollectGift(const std::string& argMessageId,
                     std::function<void(std::shared_ptr<CollectGiftResponseData>)> argCallback) override;
    void RetrieveInboxItems(std::string_view shownCategory,
                            std::function<void(std::shared_ptr<InboxMessageWrapper>)> argCallback) override;
    void DeleteInboxItem(const std::string& argMessageId, std::function<void(bool)> argCallback) override;
    void DeleteFriendRequest(const std::string& argPlayerId, std::function<void(bool)> argCallback) override;

private:
    void Recount(const InboxMessageWrapper& inbox);
    // Lowers both gift counts by one, not below 0, then passes them on through TellCounts.
    void GiftWasTaken();
    void TellCounts();
    // Lowers the unread messages by one, not below 0; it always returns true, so that a request
    // can use it as its result.
    bool ForgetMessage();

    std::int32_t _unreadMessagesCount = 0, _unreadGiftsCount = 0;
    std::int32_t _waitingGifts = 0;  // whether seen or not
};

}  // namespace Slots
