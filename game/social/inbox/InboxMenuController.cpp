/*
 * Runs the message tab of the inbox. TemplateFor maps the kind of a message to a row template, and
 * both the height and the content of a row follow from it. The buttons of a row lead to a dialog
 * or straight to a backend request, and the reply either removes the row or redraws it. Each
 * answer of the player is also reported to analytics, before the request goes out.
 */
#include "game/social/inbox/InboxMenuController.h"

#include "engine/object/Described.h"
#include "game/analytics/AnalyticsDispatcher.h"
#include "game/backend/data_retrieval/ExternalDataRepository.h"
#include "game/backend/data_retrieval/IInboxAccess.h"
#include "game/backend/data_retrieval/IPlayerInformation.h"
#include "game/backend/data_retrieval/InboxRecords.h"
#include "game/core/text/Format.h"
#include "game/ui/dialogs/Overlays.h"

namespace Slots {

DESCRIBED(InboxMenuController, InboxTab);

static void TellMailAction(const InboxMessage& message, const char* action) {
    AnalyticsDispatcher::Dispatch(AnalyticsDispatcher::CreateMailActionEvent(
        message.MessageType, message.Payload().SenderPlayerId, action, ToText(message.ExpireAt, "d")));
}

// ---- Rows ----

const InboxItem* InboxMenuController::TemplateFor(const InboxMessage& message) const {
    if (message.MessageType == InboxMessage::MESSAGE_TYPE_ANNOUNCEMENT) return _announcementTemplate.Get();
    const bool hasButton = message.MessageType == InboxMessage::MESSAGE_TYPE_FRIEND_REQUEST ||
                           message.MessageType == InboxMessage::MESSAGE_TYPE_READ;
    return hasButton ? _buttonItemTemplate.Get() : nullptr;
}

float InboxMenuController::GetCellViewSize(Engine::RecyclingList&, int dataIndex) {
    const InboxItem* row = TemplateFor(*ScrollData().at(std::size_t(dataIndex)));
    // An unknown kind keeps its place in the data, so the indices still match, but its row takes
    // no height.
    return row ? row->Host().place.size.y : 0;
}

Engine::CellView* InboxMenuController::GetCellView(Engine::RecyclingList& list, int dataIndex, int) {
    using Menu = InboxMenuController;
    const Message message = ScrollData().at(std::size_t(dataIndex));
    // Matches the height of 0 above: there is no template to fill.
    if (!TemplateFor(*message)) return nullptr;
    if (message->MessageType == InboxMessage::MESSAGE_TYPE_ANNOUNCEMENT) {
        auto& row = list.GetCellView(*_announcementTemplate);
        row.Initalize(*message, Doing(&Menu::OnAnnouncementItemDeleted, message));
        return &row;
    }
    // TemplateFor has ruled out the unknown kinds, so what is not a letter from here on is a
    // friend request.
    auto& row = list.GetCellView(*_buttonItemTemplate);
    if (message->MessageType == InboxMessage::MESSAGE_TYPE_READ)
        row.InitializeReadInboxItem(*message, Doing(&Menu::OnReadInboxItemPressed, message),
                                    Doing(&Menu::OnAnnouncementItemDeleted, message));
    else
        row.InitializeFriendRequest(*message, Doing(&Menu::OnInboxMessageTimerExpire, message),
                                    Doing(&Menu::OnFriendRequestRespondPressed, message),
                                    Doing(&Menu::OnProfilePicPressed, message));
    return &row;
}

// ---- The player's actions ----

void InboxMenuController::OnReadInboxItemPressed(Message message) {
    PlayEvent(_generalSelectAudioEventName);
    TellMailAction(*message, "read");
    // The dialog's callback goes through the same deletion as the delete button, so a letter that
    // was read reports "read" and then "delete". The number passed to the callback doesn't matter.
    Overlays::ShowMessageBaseDialog(
        message->HeaderText, message->BodyText, 0,
        Engine::Tied(this, [this, message](int) { OnAnnouncementItemDeleted(message); }));
}

// Serves announcements and letters alike. The row stays until the backend has confirmed the
// deletion.
void InboxMenuController::OnAnnouncementItemDeleted(Message message) {
    TellMailAction(*message, "delete");
    ExternalDataRepository::Instance().InboxAccess().DeleteInboxItem(message->MessageId,
                                                                     RemovingOnSuccess(message));
}

void InboxMenuController::OnFriendRequestRespondPressed(Message message) {
    PlayEvent(_generalSelectAudioEventName);
    // The first callback accepts, the second declines. Both carry the message itself, so they
    // still find the right one if the rows have shifted meanwhile.
    Overlays::ShowDecisionDialog(
        "Friend Request Received",
        Format("Would you like to accept the friend request of {0}?", message->HeaderText), 0,
        Engine::Tied(this, [this, message](int) { OnConfirmFriendRequest(message); }),
        Engine::Tied(this, [this, message](int) { OnDenyFriendRequest(message); }));
    Redraw();  // the row can be answered again if the question stays open
}

void InboxMenuController::OnConfirmFriendRequest(Message message) {
    PlayEvent(_acceptFriendRequestAudioEventName);
    TellMailAction(*message, "confirmFriendRequest");
    // Friend requests are answered by the id of the sender, not by that of the message.
    ExternalDataRepository::Instance().PlayerInformation().ConfirmFriendRequest(
        message->Payload().SenderPlayerId, [answered = RemovingOnSuccess(message)](bool isAccepted) {
            // Updates the row first; the inbox is fetched again only if the request was accepted.
            // That fetch has no callback, because this tab needs nothing from it.
            answered(isAccepted);
            if (isAccepted)
                // Updates the badges.
                ExternalDataRepository::Instance().InboxAccess().RetrieveInboxItems({});
        });
}

void InboxMenuController::OnDenyFriendRequest(Message message) {
    PlayEvent(_declineFriendRequestAudioEventName);
    TellMailAction(*message, "declineFriendRequest");
    // Unlike an accepted request, a declined one doesn't fetch the inbox again.
    ExternalDataRepository::Instance().InboxAccess().DeleteFriendRequest(message->Payload().SenderPlayerId,
                                                                         RemovingOnSuccess(message));
}

// If the request fails, the row stays, and its button can be pressed again.
std::function<void(bool)> InboxMenuController::RemovingOnSuccess(Message message) {
    // Redrawing builds the row anew from the unchanged message, which makes its button usable
    // again.
    return Engine::Tied(this, [this, message](bool isGone) { isGone ? Remove(*message) : Redraw(); });
}

}  // namespace Slots
