#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <string>
#include <string_view>

#include "engine/object/Event.h"

namespace Slots {

struct CollectAllGiftResponseData;
struct CollectGiftResponseData;
struct FriendsInfo;
struct InboxMessageWrapper;
struct SendGiftsResponse;

// Messages, gifts and friend requests. Every callback is called once. If the backend fails, it gets null or
// false.
class IInboxAccess {
public:
    virtual ~IInboxAccess() = default;

    virtual std::int32_t UnreadInboxItemCount() const = 0;  // messages and gifts
    virtual std::int32_t UnreadMessagesCount() const = 0;
    virtual void SetUnreadMessagesCount(std::int32_t count) = 0;
    virtual std::int32_t UnreadGiftsCount() const = 0;
    virtual void SetUnreadGiftsCount(std::int32_t count) = 0;
    Engine::Event<> OnInboxUpdateAction;  // raised when the counts may have changed

    virtual void SendFriendRequest(const std::string& argSendingPlayerId, const std::string& argPlayerId,
                                   std::function<void(std::shared_ptr<FriendsInfo>)> argCallback) = 0;
    virtual void SendGiftToFriends(std::function<void(std::shared_ptr<SendGiftsResponse>)> argCallback) = 0;
    virtual void CollectAllGifts(
        std::function<void(std::shared_ptr<CollectAllGiftResponseData>)> argCallback) = 0;
    virtual void CollectGift(const std::string& argMessageId,
                             std::function<void(std::shared_ptr<CollectGiftResponseData>)> argCallback) = 0;
    // The messages of the shown category count as seen from now on.
    virtual void RetrieveInboxItems(
        std::string_view shownCategory,
        std::function<void(std::shared_ptr<InboxMessageWrapper>)> argCallback) = 0;
    void RetrieveInboxItems(std::function<void(std::shared_ptr<InboxMessageWrapper>)> argCallback) {
        RetrieveInboxItems("", std::move(argCallback));
    }
    virtual void DeleteInboxItem(const std::string& argMessageId, std::function<void(bool)> argCallback) = 0;
    virtual void DeleteFriendRequest(const std::string& argPlayerId,
                                     std::function<void(bool)> argCallback) = 0;
};

}  // namespace Slots
