#pragma once

#include <memory>
#include <vector>

#include "engine/ui/RecyclingList.h"
#include "game/social/SocialWindow.h"
#include "game/ui/widgets/ScrollRectScrollReload.h"

namespace Slots {

struct InboxMessage;

// A list of messages. The player reloads it by pulling it down.
class InboxTab : public Engine::Component, public Engine::IListSource {
public:
    using Message = std::shared_ptr<InboxMessage>;

    void Initialize(ScrollRectScrollReload::ReloadCallback argRefreshMessagesCallback);
    void SetMessages(std::vector<Message> messages);
    const std::vector<Message>& ScrollData() const { return _scrollData; }
    virtual void Hide() { _parentContent->SetActive(false); }

    int GetNumberOfCells(Engine::RecyclingList&) override { return int(_scrollData.size()); }

protected:
    void ShowMessages(std::vector<Message> messages);
    // Finds the message by its id, if it is still there, and keeps the scroll position.
    void Remove(const InboxMessage& message);
    void Redraw();
    void OnProfilePicPressed(Message message);

    // Binds an action of this tab to a message, for the callback of a row:
    template <class Tab>
    std::function<void()> Doing(void (Tab::*action)(Message), Message message) {
        return Engine::Tied(this, [this, action, message] { (static_cast<Tab*>(this)->*action)(message); });
    }

private:
    Engine::Ref<Engine::RecyclingList> _scrollView;
    Engine::Ref<ScrollRectScrollReload> _scrollRectScrollReload;
    Engine::Ref<Engine::SceneObject> _parentContent, _emptyNotice;
    AUTHORED(InboxTab, _scrollView, _scrollRectScrollReload, _parentContent, _emptyNotice)

    std::vector<Message> _scrollData;
    ProfileOpener _opener;
};

}  // namespace Slots
