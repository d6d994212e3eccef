/*
 * Runs the friends page, from fetching the friends to filling the list's columns.
 * ShowPlayerProfileFriends loads the friend ids, then their cards, and the last answer stores the
 * cards and reloads the list. The list then asks this class for each column. Initialize must come
 * first, as it sets the list's source and the callbacks that taps are passed on to.
 */
#include "game/social/friends/PlayerProfileFriendsController.h"

#include "engine/object/Described.h"
#include "game/analytics/AnalyticsDispatcher.h"
#include "game/backend/data_retrieval/ExternalDataRepository.h"
#include "game/backend/data_retrieval/IPlayerInformation.h"
#include "game/backend/data_retrieval/ISocialAccess.h"
#include "game/social/SocialWindow.h"
#include "game/state/player/ProfileRecords.h"
#include "game/state/player/SlotsGSPlayerState.h"
#include "game/state/social/FriendRecords.h"
#include "game/ui/dialogs/LoadingIndicatorHelper.h"

namespace Slots {

DESCRIBED(PlayerProfileFriendsController, Engine::Component);

void PlayerProfileFriendsController::Initialize(std::function<void()> argOnAddFriendButtonPressed,
                                                CardCallback argOnPlayerProfilePressed) {
    _onAddFriendButtonPressed = std::move(argOnAddFriendButtonPressed);
    _onPlayerProfilePressed = std::move(argOnPlayerProfilePressed);
    _listView->SetSource(this);
    _addFriendController->Initialize(_onPlayerProfilePressed);
}

void PlayerProfileFriendsController::ShowPlayerProfileFriends() {
    SendTo(_filterBtnActivationEvt, false);
    _loadingDataHelper->LoadingIndicatorStart(false);
    // The number is taken when the page opens and travels through both requests, so that the last
    // answer can tell whether the page was closed or opened again meanwhile.
    ExternalDataRepository::Instance().PlayerInformation().LoadPlayerFriends(
        OwnPlayerId(), Engine::Tied(this, [this, showing = ++_showings] { GetPlayerFriendData(showing); }));
}

// If the friends' cards cannot be fetched, the page still has its "add friend" button.
void PlayerProfileFriendsController::GetPlayerFriendData(int showing) {
    auto& repository = ExternalDataRepository::Instance();
    const auto friends = repository.PlayerInformation().FriendsList();
    // Without a friend list the request goes out with no ids, so that the same callback still ends
    // the loading state.
    repository.SocialAccess().GetPlayerProfileCards(
        friends ? friends->FriendIds() : std::vector<std::string>(),
        Engine::Tied(this, [this, showing, friends](std::shared_ptr<PlayerProfileFriendDataList> cards) {
            // These two steps come before the test for a late answer. Hide neither switches the
            // filter on again nor ends the indicator, so returning earlier would leave both as
            // they were during loading.
            SendTo(_filterBtnActivationEvt, true);
            _loadingDataHelper->LoadingIndicatorEnd(false);
            if (showing != _showings) return;
            scrollData = cards ? cards->PlayerProfileCards : PlayerCards();
            _parentContent->SetActive(true);
            // Shown only if the friend list is known and empty. After a failed load, the player is
            // not told that there are no friends.
            _emptyNotice->SetActive(friends && friends->FriendIds().empty());
            _listView->ReloadData();
        }));
}

void PlayerProfileFriendsController::Hide() {
    // Makes an answer that is still on its way outdated; it would otherwise activate the content
    // again after the page was hidden.
    ++_showings;
    _parentContent->SetActive(false);
    _addFriendController->Hide();
}

void PlayerProfileFriendsController::OnDisabled() {
    // A fetch may still be running when the page is disabled, so the indicator is ended here as
    // well.
    if (_loadingDataHelper) _loadingDataHelper->LoadingIndicatorEnd(false);
}

Engine::CellView* PlayerProfileFriendsController::GetCellView(Engine::RecyclingList& list, int dataIndex,
                                                              int) {
    auto& column = list.GetCellView(*_friendItemTemplate);
    column.SetAddFriendButtonCallback(Engine::Tied(this, [this] { OnAddFriendButtonPressed(); }));
    // The button shifts the entries by one place: column 0 starts at entry 0, column 1 at 2,
    // column 2 at 5. The maximum catches the -1 that column 0 would get. Four friends and the
    // button need two columns, with entries 0 and 1 beside the button and 2 and 3 in the next.
    column.SetData(
        scrollData, std::max(0, dataIndex * ColumnFriendItem::numberOfCellsPerColumn - 1),
        Engine::Tied(this, [this](const PlayerProfileCardData& card) { OnPlayerProfilePressed(card); }),
        dataIndex == 0);
    return &column;
}

void PlayerProfileFriendsController::OnAddFriendButtonPressed() {
    PlayEvent(_onAddFriendPressAudioEvent);
    _addFriendController->Show();
    _onAddFriendButtonPressed();
    AnalyticsDispatcher::Dispatch(AnalyticsDispatcher::CreateBasicEvent("addFriendClicked"));
}

void PlayerProfileFriendsController::OnPlayerProfilePressed(const PlayerProfileCardData& argFriendData) {
    PlayEvent(_onFriendItemPressAudioEvent);
    _onPlayerProfilePressed(argFriendData);
}

}  // namespace Slots
