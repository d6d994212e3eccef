/*
 * Stands in for the GameSparks inbox by overriding its requests with fixed answers. Nothing is
 * sent or stored: the ids passed in are ignored, and a repeated call gets the same kind of answer
 * as the first.
 */
#pragma once

#include "game/backend/data_retrieval/GameSparksInboxAccess.h"

namespace Slots {

// An inbox for trying out screens without a backend. Only the counts are real, and it answers at once.
class MockInboxAccess : public GameSparksInboxAccess {
public:
    void SendFriendRequest(const std::string&, const std::string&,
                           std::function<void(std::shared_ptr<FriendsInfo>)> argCallback) override;
    void SendGiftToFriends(std::function<void(std::shared_ptr<SendGiftsResponse>)> argCallback) override;
    void CollectAllGifts(
        std::function<void(std::shared_ptr<CollectAllGiftResponseData>)> argCallback) override;
    void CollectGift(const std::string&,
                     std::function<void(std::shared_ptr<CollectGiftResponseData>)> argCallback) override;
    void RetrieveInboxItems(std::string_view shownCategory,
                            std::function<void(std::shared_ptr<InboxMessageWrapper>)> argCallback) override;
    // Reports success without removing anything, so a message that was "deleted" leaves the unread
    // counts as RetrieveInboxItems set them.
    void DeleteInboxItem(const std::string&, std::function<void(bool)> argCallback) override {
        argCallback(true);
    }
    void DeleteFriendRequest(const std::string&, std::function<void(bool)> argCallback) override {
        argCallback(true);
    }
    // Succeeds for whatever id it gets, without adding a friend.
    void ConfirmFriendRequest(const std::string&, std::function<void(bool)> argResponse) {
        argResponse(true);
    }
};

}  // namespace Slots
