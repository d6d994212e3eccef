/*
 * Declares the message tab, a list source with two row templates, chosen by the kind of each
 * message. The player's actions take the message itself instead of an index, since rows can move
 * while a dialog or request is open.
 */
#pragma once

#include "game/social/inbox/InboxRows.h"
#include "game/social/inbox/InboxTab.h"

namespace Slots {

// The tab with announcements, letters and friend requests.
class InboxMenuController : public InboxTab {
public:
    // Expects messages already filtered by category; kinds without a template are tolerated and
    // take no room.
    void Show(std::vector<Message> argMessages) { ShowMessages(std::move(argMessages)); }

    float GetCellViewSize(Engine::RecyclingList&, int dataIndex) override;
    Engine::CellView* GetCellView(Engine::RecyclingList& list, int dataIndex, int) override;

private:
    const InboxItem* TemplateFor(const InboxMessage& message) const;  // null for an unknown kind of message
    void OnReadInboxItemPressed(Message message);
    void OnAnnouncementItemDeleted(Message message);
    void OnFriendRequestRespondPressed(Message message);
    void OnConfirmFriendRequest(Message message);
    void OnDenyFriendRequest(Message message);
    // Only takes the row away: an expired request is neither answered nor reported.
    void OnInboxMessageTimerExpire(Message message) { Remove(*message); }
    // Makes the reply handler shared by deleting, accepting and declining; true means that the
    // message is gone.
    std::function<void(bool)> RemovingOnSuccess(Message message);

    Engine::Ref<InboxAnnouncementItem> _announcementTemplate;
    Engine::Ref<InboxButtonItem> _buttonItemTemplate;
    std::string _generalSelectAudioEventName = "inbox_general_select_event",
                _acceptFriendRequestAudioEventName = "inbox_friend_request_accept_button_event",
                _declineFriendRequestAudioEventName = "inbox_friend_request_reject_button_event";
    AUTHORED(InboxMenuController, _announcementTemplate, _buttonItemTemplate, _generalSelectAudioEventName,
             _acceptFriendRequestAudioEventName, _declineFriendRequestAudioEventName)
};

}  // namespace Slots
