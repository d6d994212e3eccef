#pragma once

#include <optional>

#include "game/social/gifting/FriendPickerController.h"
#include "game/social/gifting/GiftingPage.h"

namespace Services::FacebookSdk {
struct GraphResult;
}

namespace Slots {

// A page on which the player picks friends and does something for them. Those for whom it is done leave the
// list.
class FriendListPage : public GiftingPage {
public:
    void UpdateAllCells();

    void OnStarted() override;  // when it is first shown

protected:
    using Entries = FriendPickerController::Entries;

    virtual int DefaultSelected() const = 0;
    virtual void Confirm(std::vector<std::string> facebookIds) = 0;  // it is busy until it says otherwise

    void AddFriendPickerData(const std::string& id, const std::string& name, const std::string& pictureUrl);
    void ListHasArrived();
    void RequestWasSent();

    FriendPickerConfig friendPickerConfig;
    bool sentRequest = false;  // so an empty list does not mean that he has no friends
    bool _isBusy = false;

private:
    void SetSentRequestViews();

    Engine::Ref<FriendPickerController> _picker;  // the template
    Engine::Ref<Engine::SceneObject> FriendPickerControllerContainer, Empty, NoFriends, EmptiedAllFriends;
    Engine::Ref<ButtonDisableHandler> _confirmButton;
    AUTHORED(FriendListPage, _picker, FriendPickerControllerContainer, Empty, NoFriends, EmptiedAllFriends,
             _confirmButton)

    Engine::Ref<FriendPickerController> friendPickerController;
    Entries allFriendPickerData;
};

// Gifts for the friends who play. The backend keeps them; Facebook only tells of them.
class SendGiftingPage : public FriendListPage {
public:
    void ListFriends();  // the dialog has its data
    void Showing() override;

private:
    int DefaultSelected() const override { return friendPickerConfig.sendGiftsDefaultSelected; }
    void Confirm(std::vector<std::string> facebookIds) override;
    void TellRecipients(const std::vector<std::string>& facebookIds);
};

// Invitations for those who don't.
class InviteGiftingPage : public FriendListPage {
public:
    void StartServerRequest();
    void OnFriendsToInviteReturn(const Services::FacebookSdk::GraphResult& result);
    void Showing() override;

    std::optional<bool> SuccessfullyRecievedData;  // none until Facebook has answered

private:
    int DefaultSelected() const override { return friendPickerConfig.inviteDefaultSelected; }
    void Confirm(std::vector<std::string> facebookIds) override;
    void ListFriends(const std::string& reply);
};

}  // namespace Slots
