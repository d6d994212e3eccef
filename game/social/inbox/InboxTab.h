#pragma once

#include <memory>
#include <vector>

#include "engine/ui/RecyclingList.h"
#include "game/social/SocialWindow.h"
#include "game/ui/widgets/ScrollRectScrollReload.h"

namespace Slots {

struct InboxMessage;

// A list of messages that is loaded anew when the player pulls at it.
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
    void Remove(const InboxMessage& message);  // by its id, if it is still there; the list keeps its place
    void Redraw();
    void OnProfilePicPressed(Message message);

    // For a row: `Doing(&InboxMenuController::OnReadInboxItemPressed, message)`.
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
