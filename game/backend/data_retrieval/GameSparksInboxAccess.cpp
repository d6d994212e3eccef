/*
 * Asks the backend for inbox messages, gifts and friend requests and keeps counts of them between
 * replies. RetrieveInboxItems counts afresh from the full list, while collecting and deleting
 * adjust the counts without fetching the list again. After such a change OnInboxUpdateAction is
 * called, and collected gifts are credited to the player. The two methods that send something to
 * friends change no counts.
 */
#include "game/backend/data_retrieval/GameSparksInboxAccess.h"

#include "game/backend/data_retrieval/InboxRecords.h"
#include "game/backend/events/AskBackend.h"
#include "game/backend/events/LogEventRequests.h"
#include "game/state/player/Credit.h"
#include "game/state/player/SlotsGSPlayerState.h"
#include "game/state/social/FriendRecords.h"
#include "game/state/social/GiftingRecords.h"

namespace Slots {

using Engine::Ref;
using Services::GSData;

void GameSparksInboxAccess::RetrieveInboxItems(
    std::string_view shownCategory, std::function<void(std::shared_ptr<InboxMessageWrapper>)> argCallback) {
    LogEventRequest_GetInboxMessages request;
    // Without a category the request names nothing to mark as seen.
    if (!shownCategory.empty()) request.Set_MarkAsSeen(shownCategory);
    AskBackend(request, std::move(argCallback), [self = Ref(this)](const GSData& scriptData) {
        auto inbox = RecordOf<InboxMessageWrapper>(scriptData.GetGSData("result"));
        // An unreadable inbox counts as an empty one, so the counts drop to 0, while the caller
        // gets null.
        self->Recount(inbox ? *inbox : InboxMessageWrapper());
        return inbox;
    });
}

// With three gifts, one of them unseen, and two unseen messages, the counts become 3 waiting
// gifts, 1 unread gift and 2 unread messages. The reset comes first because the loop only adds.
void GameSparksInboxAccess::Recount(const InboxMessageWrapper& inbox) {
    _unreadMessagesCount = _unreadGiftsCount = _waitingGifts = 0;
    for (const auto& message : inbox.Messages) {
        const bool isGift = message->Category == InboxMessage::CATEGORY_GIFT;
        _waitingGifts += isGift;
        (isGift ? _unreadGiftsCount : _unreadMessagesCount) += !message->HasBeenSeen;
    }
    TellCounts();
}

// The window "Gifts" has the same gifts, and its badge counts all of them.
void GameSparksInboxAccess::TellCounts() {
    // There may be no player or no gifting data; OnInboxUpdateAction is called all the same.
    if (const auto& player = SlotsGSPlayerState::CurPlayerState; player && player->giftingData)
        player->giftingData->giftsAvailable = _waitingGifts;
    OnInboxUpdateAction();
}

void GameSparksInboxAccess::GiftWasTaken() {
    // Each count stops at 0 on its own: from 0 unread and 2 waiting gifts, taking one leaves 0 and
    // 1.
    for (auto* count : {&_unreadGiftsCount, &_waitingGifts}) *count = std::max(0, *count - 1);
    TellCounts();
}

// Throws when the result is missing, before any credit, so the steps that a caller puts after it
// run only for a readable result.
template <class Collected>
static std::shared_ptr<Collected> CreditGifts(const GSData& scriptData) {
    auto collected = RecordOf<Collected>(scriptData.GetGSData("result"));
    if (!collected) throw std::runtime_error("it has no result");
    Credit({.coins = collected->CompoundCoins});
    return collected;
}

void GameSparksInboxAccess::CollectGift(
    const std::string& argMessageId,
    std::function<void(std::shared_ptr<CollectGiftResponseData>)> argCallback) {
    AskBackend(LogEventRequest_CollectInboxGift().Set_MessageId(argMessageId), std::move(argCallback),
               [self = Ref(this)](const GSData& scriptData) {
                   // Credits first: if that throws, the gift still counts as waiting.
                   auto collected = CreditGifts<CollectGiftResponseData>(scriptData);
                   self->GiftWasTaken();
                   return collected;
               },
               {.pays = true});
}

void GameSparksInboxAccess::CollectAllGifts(
    std::function<void(std::shared_ptr<CollectAllGiftResponseData>)> argCallback) {
    AskBackend(LogEventRequest_CollectAllInboxGifts().Set_PlayerId(OwnPlayerId()), std::move(argCallback),
               [self = Ref(this)](const GSData& scriptData) {
                   // The counts are cleared before the result is read, so they are 0 even if
                   // CreditGifts throws.
                   self->_unreadGiftsCount = self->_waitingGifts = 0;
                   self->TellCounts();
                   return CreditGifts<CollectAllGiftResponseData>(scriptData);
               },
               {.pays = true});
}

void GameSparksInboxAccess::DeleteInboxItem(const std::string& argMessageId,
                                            std::function<void(bool)> argCallback) {
    AskBackend(LogEventRequest_DeleteInboxMessage().Set_MessageId(argMessageId), std::move(argCallback),
               [self = Ref(this)](const GSData&) { return self->ForgetMessage(); });
}

// The other player sent the request, so argPlayerId goes in as the sender and the own id as the
// recipient. The request counts as a message, which is why the unread messages go down.
void GameSparksInboxAccess::DeleteFriendRequest(const std::string& argPlayerId,
                                                std::function<void(bool)> argCallback) {
    AskBackend(LogEventRequest_ResolveFriendRequest()
                   .Set_ResolveAction("decline")
                   .Set_RecipientPlayerId(OwnPlayerId())
                   .Set_SenderPlayerId(argPlayerId),
               std::move(argCallback), [self = Ref(this)](const GSData&) { return self->ForgetMessage(); },
               {.retry = std::make_shared<GSRequestErrorRetry>()});
}

// Leaves the gift counts alone, so it calls OnInboxUpdateAction directly instead of through
// TellCounts. The returned true becomes the result of the request.
bool GameSparksInboxAccess::ForgetMessage() {
    _unreadMessagesCount = std::max(0, _unreadMessagesCount - 1);
    OnInboxUpdateAction();
    return true;
}

void GameSparksInboxAccess::SendFriendRequest(const std::string& argSendingPlayerId,
                                              const std::string& argPlayerId,
                                              std::function<void(std::shared_ptr<FriendsInfo>)> argCallback) {
    AskBackend(LogEventRequest_SendFriendRequest()
                   .Set_SenderPlayerId(argSendingPlayerId)
                   .Set_RecipientPlayerId(argPlayerId),
               std::move(argCallback), [](const GSData& scriptData) {
                   return RecordOf<FriendsInfo>(scriptData.GetGSData("FriendsInfo"));
               });
}

void GameSparksInboxAccess::SendGiftToFriends(
    std::function<void(std::shared_ptr<SendGiftsResponse>)> argCallback) {
    AskBackend(LogEventRequest_SendInboxGifts(), std::move(argCallback), [](const GSData& scriptData) {
        return RecordOf<SendGiftsResponse>(scriptData.GetGSData("result"));
    });
}

}  // namespace Slots
