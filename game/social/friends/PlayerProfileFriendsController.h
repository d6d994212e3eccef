#pragma once

#include "engine/ui/RecyclingList.h"
#include "game/core/events/EventChannels.h"
#include "game/social/friends/PlayerProfileAddFriendController.h"

namespace Slots {

class LoadingIndicatorHelper;

// The page with the player's friends. A button in the first place finds more of them.
class PlayerProfileFriendsController : public Engine::Component, public Engine::IListSource {
public:
    void Initialize(std::function<void()> argOnAddFriendButtonPressed,
                    CardCallback argOnPlayerProfilePressed);
    void ShowPlayerProfileFriends();  // fetches the list anew from the backend
    void Hide();
    PlayerProfileAddFriendController& AddFriendController() const { return *_addFriendController; }

    int GetNumberOfCells(Engine::RecyclingList&) override {
        return ColumnFriendItem::ColumnsFor(scrollData.size() + 1);
    }
    float GetCellViewSize(Engine::RecyclingList&, int) override {
        return _friendItemTemplate->Host().place.size.x;
    }
    Engine::CellView* GetCellView(Engine::RecyclingList& list, int dataIndex, int) override;

    void OnDisabled() override;

private:
    void GetPlayerFriendData(int showing);
    void OnAddFriendButtonPressed();
    void OnPlayerProfilePressed(const PlayerProfileCardData& argFriendData);

    Engine::Ref<LoadingIndicatorHelper> _loadingDataHelper;
    std::string _onAddFriendPressAudioEvent = "button_press_event",
                _onFriendItemPressAudioEvent = "lobby_select_social_event";
    Engine::Ref<Engine::RecyclingList> _listView;
    Engine::Ref<ColumnFriendItem> _friendItemTemplate;
    Engine::Ref<PlayerProfileAddFriendController> _addFriendController;
    Engine::Ref<Engine::SceneObject> _parentContent, _emptyNotice;
    std::shared_ptr<BoolEventIdentifier> _filterBtnActivationEvt;
    AUTHORED(PlayerProfileFriendsController, _loadingDataHelper, _onAddFriendPressAudioEvent,
             _onFriendItemPressAudioEvent, _listView, _friendItemTemplate, _addFriendController,
             _parentContent, _emptyNotice, _filterBtnActivationEvt)

    std::function<void()> _onAddFriendButtonPressed;
    CardCallback _onPlayerProfilePressed;
    PlayerCards scrollData;
    int _showings = 0;  // counts the openings of the page, so that a late answer to an earlier one is ignored
};

}  // namespace Slots
