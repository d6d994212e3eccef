#pragma once

#include <optional>

#include "game/social/gifting/FriendPickerController.h"
#include "game/social/gifting/GiftingPage.h"

namespace Services::FacebookSdk {
struct GraphResult;
}

namespace Slots {

// A page on which the player selects friends and sends them something. These friends then disappear from the
// list.
class FriendListPage : public GiftingPage {
public:
    void UpdateAllCells();

    void OnStarted() override;  // runs when the page is shown for the first time

protected:
    using Entries = FriendPickerController::Entries;

    virtual int DefaultSelected() const = 0;
    // Sends the request. The implementation clears `_isBusy` when the answer has come.
    virtual void Confirm(std::vector<std::string> facebookIds) = 0;

    void AddFriendPickerData(const std::string& id, const std::string& name, const std::string& pictureUrl);
    void ListHasArrived();
    void RequestWasSent();

    FriendPickerConfig friendPickerConfig;
    bool sentRequest = false;  // tells an emptied list from a player without friends
    bool _isBusy = false;

private:
    void SetSentRequestViews();

    Engine::Ref<FriendPickerController> _picker;  // template of `friendPickerController`
    Engine::Ref<Engine::SceneObject> FriendPickerControllerContainer, Empty, NoFriends, EmptiedAllFriends;
    Engine::Ref<ButtonDisableHandler> _confirmButton;
    AUTHORED(FriendListPage, _picker, FriendPickerControllerContainer, Empty, NoFriends, EmptiedAllFriends,
             _confirmButton)

    Engine::Ref<FriendPickerController> friendPickerController;
    Entries allFriendPickerData;
};

// Sends gifts to friends who play the game. The backend stores the gifts; Facebook only notifies the friends.
class SendGiftingPage : public FriendListPage {
public:
    void ListFriends();  // called when the dialog has received its data
    void Showing() override;

private:
    int DefaultSelected() const override { return friendPickerConfig.sendGiftsDefaultSelected; }
    void Confirm(std::vector<std::string> facebookIds) override;
    void TellRecipients(const std::vector<std::string>& facebookIds);
};

// Invites friends who don't play the game yet.
class InviteGiftingPage : public FriendListPage {
public:
    void StartServerRequest();
    void OnFriendsToInviteReturn(const Services::FacebookSdk::GraphResult& result);
    void Showing() override;

    std::optional<bool> SuccessfullyRecievedData;  // empty until Facebook has answered

private:
    int DefaultSelected() const override { return friendPickerConfig.inviteDefaultSelected; }
    void Confirm(std::vector<std::string> facebookIds) override;
    void ListFriends(const std::string& reply);
};

}  // namespace Slots
