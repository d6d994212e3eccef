/*
 * Shows another player's profile and lets the player send that person a friend request. Initialize
 * stores the profile first, since ShownId and the later steps read it, and then either looks up
 * the friendship and the friend count or, for a dummy id, skips both. The view is reported to
 * analytics once the number of friends is known. A request that succeeds updates the shared friend
 * list, hides the button and runs the caller's callback.
 */
#include "engine/object/Described.h"
#include "game/analytics/AnalyticsDispatcher.h"
#include "game/backend/data_retrieval/ExternalDataRepository.h"
#include "game/backend/data_retrieval/IInboxAccess.h"
#include "game/backend/data_retrieval/IPlayerInformation.h"
#include "game/backend/data_retrieval/ISocialAccess.h"
#include "game/social/profile/ProfileWindow.h"
#include "game/state/player/SlotsGSPlayerState.h"
#include "game/state/social/FriendRecords.h"
#include "game/ui/dialogs/Overlays.h"

namespace Slots {

// The profile of another player, with a button that sends a friend request.
class OtherPlayerProfileController : public ProfileWindow {
public:
    void Initialize(std::shared_ptr<PlayerProfileData> argFriendData, bool argIsProfileAesLoaded,
                    std::function<void()> onFriendAdded);
    void OnAddFriendButtonPressed();
    void OnInviteToClubButtonPressed() { PlayEvent(_inviteFriendClickAudioEvent); }
    void OnClosePressed() override;

private:
    static constexpr std::string_view DUMMY_PLAYER_ID_START = "dummy";

    void ShowPage(PlayerProfileTabButton::TabType tab) override;
    void ShowFriendship();
    void TellView(int friends) const;
    const std::string& ShownId() const { return _currentProfileData->PlayerProfileCard->PlayerID; }

    std::string _inviteFriendClickAudioEvent = "profile_invite_event",
                _onCloseButtonPressedAudioEvent = "minmax_07_down_fast_event";
    Engine::Ref<Engine::SceneObject> _addFriendButton;
    AUTHORED(OtherPlayerProfileController, _inviteFriendClickAudioEvent, _onCloseButtonPressedAudioEvent,
             _addFriendButton, Initialize, OnAddFriendButtonPressed, OnInviteToClubButtonPressed)

    std::shared_ptr<PlayerProfileData> _currentProfileData;
    std::function<void()> _onFriendAdded;
};
DESCRIBED(OtherPlayerProfileController, ProfileWindow);

void OtherPlayerProfileController::Initialize(std::shared_ptr<PlayerProfileData> argFriendData,
                                              bool argIsProfileAesLoaded,
                                              std::function<void()> onFriendAdded) {
    // Precondition: the profile and its card exist, because both are dereferenced from here on.
    _currentProfileData = std::move(argFriendData);
    _onFriendAdded = std::move(onFriendAdded);
    if (!argIsProfileAesLoaded) LoadSounds(kSounds);
    ShowProfile(*_currentProfileData, _currentProfileData->League.get());
    // For an id such as "dummy7" no friendship is looked up: the button is hidden and the view is
    // reported at once with 0 friends.
    if (!ShownId().starts_with(DUMMY_PLAYER_ID_START)) return ShowFriendship();
    _addFriendButton->SetActive(false);
    TellView(0);
}

void OtherPlayerProfileController::ShowFriendship() {
    auto& repository = ExternalDataRepository::Instance();
    // Without the player's own friend list the button keeps its present state. With it, the button
    // appears only for someone who is not a friend and has no request pending.
    if (const auto own = repository.PlayerInformation().FriendsList())
        _addFriendButton->SetActive(!own->IsPlayerAFriend(ShownId()) &&
                                    !own->DoesPlayerHavePendingFriendRequest(ShownId()));
    repository.SocialAccess().GetPlayerFriends(
        ShownId(), Engine::Tied(this, [this](std::shared_ptr<FriendsInfo> friends) {
            // Without a list there is neither a count on the screen nor a view event.
            if (!friends) return;
            _friendsCount->SetText(std::to_string(friends->friendsList.size()));
            TellView(int(friends->friendsList.size()));
        }));
}

void OtherPlayerProfileController::TellView(int friends) const {
    AnalyticsDispatcher::Dispatch(
        AnalyticsDispatcher::CreatePlayerProfileViewEvent(*_currentProfileData, friends));
}

void OtherPlayerProfileController::ShowPage(PlayerProfileTabButton::TabType tab) {
    // Every tab other than the statistics shows the profile content.
    const bool isStatistics = tab == PlayerProfileTabButton::Stats;
    _headerText->SetText(isStatistics ? "Player Statistics" : "Player Profile");
    _parentProfileContent->SetActive(!isStatistics);
    isStatistics ? _statisticsController->Show() : _statisticsController->Hide();
}

void OtherPlayerProfileController::OnAddFriendButtonPressed() {
    constexpr float kPromptSeconds = 5;
    // Reported on the press, before the outcome of the request is known.
    AnalyticsDispatcher::Dispatch(
        AnalyticsDispatcher::CreatePlayerFriendInviteEvent("inviteSent", OwnPlayerId(), ShownId()));
    PlayEvent(_inviteFriendClickAudioEvent);
    // The window is held as a Ref and tested, so the new friend list is stored even if the window
    // has gone by the time the answer comes. Only the button, the callback and the prompt depend
    // on the window. A null answer changes nothing, and the button stays for another try.
    ExternalDataRepository::Instance().InboxAccess().SendFriendRequest(
        OwnPlayerId(), ShownId(), [window = Engine::Ref(this)](std::shared_ptr<FriendsInfo> friends) {
            if (!friends) return;
            ExternalDataRepository::Instance().PlayerInformation().SetFriendsList(std::move(friends));
            if (!window) return;
            window->_addFriendButton->SetActive(false);
            if (window->_onFriendAdded) window->_onFriendAdded();
            Overlays::ShowGenericPrompt("Invite Sent", "Friend Invite Sent", kPromptSeconds);
        });
}

void OtherPlayerProfileController::OnClosePressed() {
    PlayEvent(_onCloseButtonPressedAudioEvent);
    ProfileWindow::OnClosePressed();
}

}  // namespace Slots
