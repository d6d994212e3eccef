/*
 * Keeps the tab's messages and has the recycling list draw them. The list takes its cell count
 * from _scrollData, so each change to that vector must be followed by a reload. New messages
 * reload without a position, while Redraw passes on the old one.
 */
#include "game/social/inbox/InboxTab.h"

#include "engine/object/Described.h"
#include "game/backend/data_retrieval/InboxRecords.h"
#include "game/state/player/ProfileRecords.h"

namespace Slots {

DESCRIBED(InboxTab, Engine::Component);

void InboxTab::Initialize(ScrollRectScrollReload::ReloadCallback argRefreshMessagesCallback) {
    _scrollView->SetSource(this);
    _scrollRectScrollReload->Initialize(std::move(argRefreshMessagesCallback));
}

void InboxTab::ShowMessages(std::vector<Message> messages) {
    SetMessages(std::move(messages));
    _parentContent->SetActive(true);
}

void InboxTab::SetMessages(std::vector<Message> messages) {
    _scrollData = std::move(messages);
    _emptyNotice->SetActive(_scrollData.empty());
    _scrollView->ReloadData();
}

void InboxTab::Remove(const InboxMessage& message) {
    // The id is copied first, because erasing a row may free the very message that the reference
    // points to.
    std::erase_if(_scrollData, [id = message.MessageId](const Message& row) { return row->MessageId == id; });
    Redraw();
}

void InboxTab::Redraw() {
    _emptyNotice->SetActive(_scrollData.empty());
    // A list pulled past its edge may report a position like 1.2, which becomes 1.
    _scrollView->ReloadData(std::clamp(_scrollView->NormalizedScrollPosition(), 0.f, 1.f));
}

void InboxTab::OnProfilePicPressed(Message message) {
    if (message->SenderCard) _opener.Open(*this, message->SenderCard->PlayerID);
}

}  // namespace Slots
