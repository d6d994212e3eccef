/*
 * Shows the player's own profile and leads between its pages: profile, statistics, friends and
 * editor. Initialize asks for the friend code, the friends and the profile, and the loading
 * indicator ends when all three have been answered. The profile then sets up the friends page and
 * the editor, or the window closes if there is none. The editor is laid over the selected tab
 * without changing it, so that going back can return there. The ways of closing defined here end
 * in ForceClose, which runs the caller's callback at most once.
 */
#include "engine/input/Input.h"
#include "engine/object/Described.h"
#include "engine/ui/Button.h"
#include "game/backend/data_retrieval/ExternalDataRepository.h"
#include "game/backend/data_retrieval/IPlayerInformation.h"
#include "game/backend/data_retrieval/ISocialAccess.h"
#include "game/core/facebook/Facebook.h"
#include "game/core/text/Format.h"
#include "game/machine_view/TopBarController.h"
#include "game/social/friends/PlayerProfileFriendsController.h"
#include "game/social/profile/PlayerProfileEditController.h"
#include "game/social/profile/ProfileWindow.h"
#include "game/state/player/Credit.h"
#include "game/state/player/ILoginScreen.h"
#include "game/state/player/SlotsGSPlayerState.h"
#include "game/state/social/FriendRecords.h"
#include "game/ui/dialogs/LoadingIndicatorHelper.h"
#include "game/ui/dialogs/Overlays.h"
#include "game/ui/retrieval/RetrievalIdentifier.h"
#include "game/ui/widgets/LongPressButton.h"
#include "game/ui/widgets/PlayerProfileIcon.h"

namespace Slots {

// The player's own profile, with the pages of the friends and of the editor.
class PlayerProfileController : public ProfileWindow, public ILongPressButton {
public:
    void Initialize(std::shared_ptr<SlotsGSPlayerState> argPlayerState,
                    std::function<void()> profileClosedAction);

    void OnEditProfileButtonPressed();
    void ForceEditProfileButton();  // without the sound
    void OnBackButtonPressed();
    void OnBackKey() override;
    void OnConnectToFacebook();
    void LongButtonPressTriggered(LongPressButton&) override;
    void OnClosePressed() override;
    void ForceClose();  // without the sound
    // The data is requested only in Initialize, so after a login the window closes instead of
    // going on with what was loaded before.
    void OnFacebookLoginPlayerDataUpdated() { OnClosePressed(); }

    void OverlayStart() override;
    void OverlayUpdate() override;
    // Goes with OverlayUpdate, which disables the back button on the screen while a login is
    // running.
    bool blockSoftBackButton() const override { return _loginViewController->IsLoggingIn(); }

private:
    static constexpr const char *PROFILE_TITLE = "My Profile", *FRIENDS_TITLE = "My Friends",
                                *EDIT_PROFILE_TITLE = "Edit My Profile", *STATISTICS_TITLE = "My Statistics";

    void LoadFriendCode(const std::string& playerId);
    void LoadFriendsCount(const std::string& playerId);
    void TakeProfile(std::shared_ptr<PlayerProfileData> profile, bool hasLeague);
    void CountAnswer();
    void ShowPage(PlayerProfileTabButton::TabType tab) override;
    void ShowButtons(bool areShown);
    void OnPlayerProfilePressed(const PlayerProfileCardData& argFriendData);
    void OnPlayerDataEdited(const UpdateInfo& argFriendData);

    std::string _onPlayerProfileOpenedAudioEvent = "minmax_06_up_event",
                _onPlayerProfileClosedAudioEvent = "minmax_06_down_event",
                _defaultButtonClickAudioEvent = "button_press_event",
                _copyFriendCodeAudioEvent = "profile_copy_event",
                _editProfileButtonClickAudioEvent = "profile_edit_event";
    Engine::Ref<Engine::Button> _connectToFaceBookButton;
    Engine::Ref<ILoginScreen> _loginViewController;
    Engine::Ref<Engine::SceneObject> _editProfileButton, _editProfileBackButton, _parentFriendsTotal,
        _parentFriendCode;
    Engine::Ref<PlayerProfileEditController> _playerEditProfileController;
    Engine::Ref<PlayerProfileFriendsController> _friendsController;
    Engine::Ref<Engine::Label> _friendCode;
    Engine::Ref<LongPressButton> _longPressButton;
    std::shared_ptr<RetrievalIdentifier> _topBarControllerRetrievalIdentifier;
    Engine::Event<> _onCodeCopied, _onClosing;
    AUTHORED(PlayerProfileController, _onPlayerProfileOpenedAudioEvent, _onPlayerProfileClosedAudioEvent,
             _defaultButtonClickAudioEvent, _copyFriendCodeAudioEvent, _editProfileButtonClickAudioEvent,
             _connectToFaceBookButton, _loginViewController, _editProfileButton, _editProfileBackButton,
             _parentFriendsTotal, _parentFriendCode, _playerEditProfileController, _friendsController,
             _friendCode, _longPressButton, _topBarControllerRetrievalIdentifier, _onCodeCopied, _onClosing,
             Initialize, OnEditProfileButtonPressed, ForceEditProfileButton, OnBackButtonPressed,
             OnConnectToFacebook, ForceClose, OnFacebookLoginPlayerDataUpdated)

    std::shared_ptr<PlayerProfileData> _playerProfileData;
    // May be empty. It is moved out of this field before it is called or handed on, so it can run
    // only once.
    std::function<void()> _onProfileClosedAction;
    ProfileOpener _opener;
    int _answersMissing = 3;  // waits for the friend code, the friends and the profile
};
DESCRIBED(PlayerProfileController, ProfileWindow);

// ---- Loading ----

void PlayerProfileController::Initialize(std::shared_ptr<SlotsGSPlayerState> argPlayerState,
                                         std::function<void()> profileClosedAction) {
    LoadSounds(kSounds);
    _onProfileClosedAction = std::move(profileClosedAction);
    // Starts before the loads, because a friend code that is already stored is counted at once,
    // inside LoadFriendCode.
    _loadingDataHelper->LoadingIndicatorStart(true);
    LoadFriendCode(argPlayerState->userId);
    LoadFriendsCount(argPlayerState->userId);
    // Whether the player is in a league is noted now, from the player state. TakeProfile uses it
    // later to decide whether the league of the loaded profile is shown.
    ExternalDataRepository::Instance().SocialAccess().GetPlayerProfile(
        argPlayerState->userId,
        Engine::Tied(this, [this, hasLeague = bool(argPlayerState->LeagueData)](auto profile) {
            // Counted first, since TakeProfile may close the window. A missing profile counts too,
            // or the indicator would never end.
            CountAnswer();
            TakeProfile(std::move(profile), hasLeague);
        }));
}

void PlayerProfileController::OverlayStart() {
    ProfileWindow::OverlayStart();
    PlayEvent(_onPlayerProfileOpenedAudioEvent);
}

// A login reloads the account, which a busy machine is about to change.
void PlayerProfileController::OverlayUpdate() {
    _connectToFaceBookButton->SetInteractable(!IsAMachineBusy());
    _backButton->SetInteractable(!_loginViewController->IsLoggingIn());
}

void PlayerProfileController::LoadFriendCode(const std::string& playerId) {
    auto& repository = ExternalDataRepository::Instance();
    // Serves both the stored code and a fetched one. A fetched code is kept in the repository, so
    // the next opening of the window needs no request. An empty code hides its area and is
    // requested again next time, as it looks the same as no code.
    const auto show = [this](const std::string& code) {
        ExternalDataRepository::Instance().PlayerFriendCode = code;
        _parentFriendCode->SetActive(!code.empty());
        _friendCode->SetText(code);
        CountAnswer();
    };
    if (!repository.PlayerFriendCode.empty()) return show(repository.PlayerFriendCode);
    repository.SocialAccess().GetPlayerFriendCode(playerId, "", Engine::Tied(this, show));
}

void PlayerProfileController::LoadFriendsCount(const std::string& playerId) {
    ExternalDataRepository::Instance().PlayerInformation().LoadPlayerFriends(
        playerId, Engine::Tied(this, [this] {
            const auto friends = ExternalDataRepository::Instance().PlayerInformation().FriendsList();
            _parentFriendsTotal->SetActive(true);
            // A missing list leaves the text of the label alone, but the answer still counts.
            if (friends) _friendsCount->SetText(ToText(friends->friendsList.size(), "n0"));
            CountAnswer();
        }));
}

void PlayerProfileController::TakeProfile(std::shared_ptr<PlayerProfileData> profile, bool hasLeague) {
    constexpr float kSecondsToCopy = 2;
    // The card is required as well, because the editor copies it without a test of its own.
    if (!profile || !profile->PlayerProfileCard) {
        // The callback for closing the window must run only after this prompt.
        const auto wayOn = std::exchange(_onProfileClosedAction, nullptr);
        // Finds no callback, because it was taken out above, and so closes without running it.
        // After this only the local wayOn is used, not the members of the closed window.
        ForceClose();
        return Overlays::ShowNotice("Profile Unavailable",
                                    "Your profile could not be loaded. Please try again later.", wayOn);
    }
    _playerProfileData = std::move(profile);
    // The first callback shows the back button, which OnBackButtonPressed hides again together
    // with the add-friend view.
    _friendsController->Initialize(
        Engine::Tied(this, [this] { _editProfileBackButton->SetActive(true); }),
        Engine::Tied(this, [this](const PlayerProfileCardData& card) { OnPlayerProfilePressed(card); }));
    // The editor gets the same shared object, so a card or profile that it stores after saving is
    // seen here too.
    _playerEditProfileController->Initialize(
        _playerProfileData,
        Engine::Tied(this, [this](const UpdateInfo& saved) { OnPlayerDataEdited(saved); }));
    _longPressButton->SetLongButtonPressInterface(this, kSecondsToCopy);
    ShowProfile(*_playerProfileData, hasLeague ? _playerProfileData->League.get() : nullptr);
}

// Takes one off for each answer, good or bad: from 3 to 2, to 1, and at 0 the indicator ends. Each
// of the three loads must call this exactly once, otherwise the indicator ends too early or not at
// all.
void PlayerProfileController::CountAnswer() {
    if (--_answersMissing == 0) _loadingDataHelper->LoadingIndicatorEnd(true);
}

// ---- Pages ----

void PlayerProfileController::ShowPage(PlayerProfileTabButton::TabType tab) {
    using enum PlayerProfileTabButton::TabType;
    _headerText->SetText(tab == Friends ? FRIENDS_TITLE : tab == Stats ? STATISTICS_TITLE : PROFILE_TITLE);
    _parentProfileContent->SetActive(tab == Profile);
    tab == Stats ? _statisticsController->Show() : _statisticsController->Hide();
    tab == Friends ? _friendsController->ShowPlayerProfileFriends() : _friendsController->Hide();
    // The editor is not a tab, so every change of page has to close it and its back button here.
    _playerEditProfileController->Hide();
    _editProfileBackButton->SetActive(false);
    ShowButtons(tab != Friends);
}

void PlayerProfileController::ShowButtons(bool areShown) {
    _editProfileButton->SetActive(areShown);
    // Connecting is offered only while no Facebook user is logged in.
    _connectToFaceBookButton->Host().SetActive(areShown && !Facebook::Instance().UserLoggedIn());
}

void PlayerProfileController::OnEditProfileButtonPressed() {
    PlayEvent(_editProfileButtonClickAudioEvent);
    ForceEditProfileButton();
}

void PlayerProfileController::ForceEditProfileButton() {
    // Until TakeProfile has set up the editor there is nothing to edit, so the call is ignored.
    if (!_playerProfileData) return;
    _headerText->SetText(EDIT_PROFILE_TITLE);
    _parentProfileContent->SetActive(false);
    _statisticsController->Hide();
    // The selected tab is left as it was, which is how OnBackButtonPressed knows where to return.
    _playerEditProfileController->Show();
    _editProfileBackButton->SetActive(true);
    ShowButtons(false);
}

// Leads out of a page like the button there, and from the others out of the window.
void PlayerProfileController::OnBackKey() {
    _editProfileBackButton->IsActive() ? OnBackButtonPressed() : OnClosePressed();
}

void PlayerProfileController::OnBackButtonPressed() {
    PlayEvent(_defaultButtonClickAudioEvent);
    // Outside the friends tab the back button belongs to the editor, so showing the selected tab
    // again closes it. On the friends tab only the add-friend view is closed, and the friends page
    // stays as it is.
    if (SelectedTab() != PlayerProfileTabButton::Friends) return ShowPage(SelectedTab());
    _friendsController->AddFriendController().Hide();
    _editProfileBackButton->SetActive(false);
}

// ---- The player's actions ----

void PlayerProfileController::OnPlayerProfilePressed(const PlayerProfileCardData& argFriendData) {
    _opener.Open(*this, argFriendData.PlayerID, true, Engine::Tied(this, [this] {
        _friendsController->AddFriendController().ResetAddFriendMenu();
    }));
}

void PlayerProfileController::OnPlayerDataEdited(const UpdateInfo& argFriendData) {
    const PlayerProfileCardData& card = *argFriendData.ProfileCardData;
    const auto* bar = _topBarControllerRetrievalIdentifier->RetrieveObject<TopBarController>();
    // The top bar or its button may be missing. The rest is updated all the same.
    if (bar && bar->PlayerProfileButton()) bar->PlayerProfileButton()->Initialize(card);
    // The player appears in two summaries, the one of the statistics page and the window's own, so
    // both need the new picture, ring and name.
    for (auto* summary : {&_statisticsController->PlayerProfileStats(), _playerProfileStats.Get()}) {
        summary->SetPlayerAvatar(card.AvatarURL);
        summary->SetPlayerRing(card);
        summary->SetPlayerName(card.FriendName);
    }
    // Leaves the editor the way the back button does, including its sound.
    OnBackButtonPressed();
}

void PlayerProfileController::LongButtonPressTriggered(LongPressButton&) {
    PlayEvent(_copyFriendCodeAudioEvent);
    Engine::SetClipboard(_friendCode->Text());
    _onCodeCopied();
}

void PlayerProfileController::OnConnectToFacebook() {
    PlayEvent("button_press_event");
    _loginViewController->ConnectInPlace();
}

void PlayerProfileController::OnClosePressed() {
    PlayEvent(_onPlayerProfileClosedAudioEvent);
    ForceClose();
}

void PlayerProfileController::ForceClose() {
    _onClosing();
    // Taken out before the window closes: the local copy can still be called afterwards, and a
    // second close finds nothing to call.
    const auto closed = std::exchange(_onProfileClosedAction, nullptr);
    ProfileWindow::OnClosePressed();
    if (closed) closed();
}

}  // namespace Slots
