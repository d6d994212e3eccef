/*
 * Runs the lounge, a single recycled list with two sections: friends who are online, then other
 * players. Opening it copies the menu into the overlay views and starts a fetch. The friend ids
 * are loaded first, because both later requests depend on them. Those two requests each fill one
 * list, and the second answer to arrive chooses the notice and gives the list its source. After
 * that, the list asks for columns by index, and each index is mapped to a section.
 */
#include "engine/object/Described.h"
#include "engine/scene/Content.h"
#include "engine/ui/RecyclingList.h"
#include "game/analytics/AnalyticsDispatcher.h"
#include "game/backend/data_retrieval/ExternalDataRepository.h"
#include "game/backend/data_retrieval/IPlayerInformation.h"
#include "game/backend/data_retrieval/ISocialAccess.h"
#include "game/core/json/RecordType.h"
#include "game/social/SocialWindow.h"
#include "game/social/friends/ColumnFriendItem.h"
#include "game/state/GlobalData.h"
#include "game/state/player/ProfileRecords.h"
#include "game/state/player/SlotsGSPlayerState.h"
#include "game/state/social/FriendRecords.h"
#include "game/ui/dialogs/OverlayManager.h"
#include "game/ui/dialogs/Overlays.h"

namespace Slots {

struct SocialConfig {
    static std::shared_ptr<SocialConfig> Instance();  // may be null

    // Limits the request for other players; the friends section is not cut to it.
    int MaxPlayersToDisplay = 0;
    bool Enabled = false;
};
RECORD(SocialConfig, (), (MaxPlayersToDisplay, Enabled));

std::shared_ptr<SocialConfig> SocialConfig::Instance() {
    return GlobalData::Instance()->GetData<SocialConfig>(GlobalData::s_SocialConfig);
}

// The lounge shows the friends who are online, and other players who have played lately.
class SocialMenuController : public SocialWindow, public Engine::IListSource {
public:
    void ShowSocialMenu();
    void Fetch();
    void OnClosePressed() override;

    int GetNumberOfCells(Engine::RecyclingList&) override {
        // Each section is rounded up to whole columns by itself, so that the other players begin
        // in a new column. Four friends and seven others give 2 + 3 = 5 columns, although eleven
        // players would fit into four.
        return GetPlayerFriendColumnCount() + GetRandomPlayerColumnCount();
    }
    float GetCellViewSize(Engine::RecyclingList&, int) override;
    Engine::CellView* GetCellView(Engine::RecyclingList& list, int dataIndex, int) override;

private:
    // The number of requests that LoadData starts. A further request there has to raise it and
    // call CheckForNetworkCallCompletion once, whether it succeeds or fails.
    static constexpr int GET_PLAYER_CALL_COUNT = 2;

    void LoadData(const std::vector<std::string>& friends);
    void CheckForNetworkCallCompletion();
    int GetPlayerFriendColumnCount() const { return ColumnFriendItem::ColumnsFor(_playerFriendData.size()); }
    int GetRandomPlayerColumnCount() const { return ColumnFriendItem::ColumnsFor(_randomPlayerData.size()); }
    void OnPlayerProfilePressed(const PlayerProfileCardData& argFriendData);

    Engine::Ref<Engine::RecyclingList> _listView;
    Engine::Ref<ColumnFriendItem> _columnTemplate;
    Engine::Ref<Engine::SceneObject> _darkBackdrop, _emptyNotice, _wheel, _failed;
    std::string _onFriendItemPressAudioEvent = "lobby_select_social_event",
                _onCloseButtonPressedAudioEvent = "minmax_07_down_fast_event";
    AUTHORED(SocialMenuController, _listView, _columnTemplate, _darkBackdrop, _emptyNotice, _wheel, _failed,
             _onFriendItemPressAudioEvent, _onCloseButtonPressedAudioEvent, Fetch)

    PlayerCards _playerFriendData, _randomPlayerData;
    int _getPlayerCallCount = 0;
    // Set if either of the two requests fails. It separates "could not load" from "nobody is here"
    // when both lists are empty.
    bool _hasFailed = false;
    ProfileOpener _opener;
};
DESCRIBED(SocialMenuController, SocialWindow);

void SocialMenuController::ShowSocialMenu() {
    AddOverlayAnimation(nullptr, _darkBackdrop);
    // A column's rows are reset before the list reuses it, because ColumnFriendItem::SetData hides
    // rows without a card but does not reset their icons.
    _listView->CellViewWillRecycle.Add(
        this, [](Engine::CellView& cell) { static_cast<ColumnFriendItem&>(cell).ResetColumn(); });
    AnalyticsDispatcher::Dispatch(AnalyticsDispatcher::CreateSocialMenuOpenEvent());
    // Fetch stands apart from the steps above, so that the data can be loaded again without adding
    // a second recycle handler or sending another open event.
    Fetch();
}

void SocialMenuController::Fetch() {
    _getPlayerCallCount = 0;
    _hasFailed = false;
    _failed->SetActive(false);
    _wheel->SetActive(true);
    ExternalDataRepository::Instance().PlayerInformation().LoadPlayerFriends(
        OwnPlayerId(), Engine::Tied(this, [this] {
            const auto friends = ExternalDataRepository::Instance().PlayerInformation().FriendsList();
            LoadData(friends ? friends->FriendIds() : std::vector<std::string>());
        }));
}

// A section whose data cannot be fetched stays empty. If nothing else is there either, the player is told.
void SocialMenuController::LoadData(const std::vector<std::string>& friends) {
    constexpr int kPlayersWithoutConfig = 100;
    const auto config = SocialConfig::Instance();
    auto& social = ExternalDataRepository::Instance().SocialAccess();
    // The friend ids are copied into the callback, since the answer comes after this method has
    // returned.
    social.GetRandomOnlinePlayers(
        config ? config->MaxPlayersToDisplay : kPlayersWithoutConfig,
        Engine::Tied(this, [this, friends](std::shared_ptr<PlayerProfileCardListEnvelope> recent) {
            // Combined with the old value, so that a success arriving second does not wipe out the
            // failure of the first.
            _hasFailed |= !recent;
            if (recent) _randomPlayerData = recent->PlayerProfileCardDataList;
            // Takes out the player and all friends. Without this, a friend who is online could
            // stand in both sections.
            std::erase_if(_randomPlayerData, [&](const auto& card) {
                return !card || card->PlayerID == OwnPlayerId() ||
                       std::ranges::count(friends, card->PlayerID) > 0;
            });
            CheckForNetworkCallCompletion();
        }));
    social.GetPlayerProfileCards(
        friends, Engine::Tied(this, [this](std::shared_ptr<PlayerProfileFriendDataList> cards) {
            _hasFailed |= !cards;
            if (cards) _playerFriendData = cards->PlayerProfileCards;
            // Null cards go too, so the column count rests on cards that can be shown and no gaps
            // appear between them.
            std::erase_if(_playerFriendData, [](const auto& card) { return !card || !card->IsOnline; });
            CheckForNetworkCallCompletion();
        }));
}

void SocialMenuController::CheckForNetworkCallCompletion() {
    // The two answers may come in either order. The first raises the count to 1 and returns; the
    // second makes it 2 and goes on.
    if (++_getPlayerCallCount != GET_PLAYER_CALL_COUNT) return;
    const bool isEmpty = _playerFriendData.empty() && _randomPlayerData.empty();
    _wheel->SetActive(false);
    // At most one notice shows. If the friends' request fails but four other players were found,
    // the list is not empty and both stay hidden. If it fails and nobody else was found, the
    // failure shows.
    _failed->SetActive(isEmpty && _hasFailed);
    _emptyNotice->SetActive(isEmpty && !_hasFailed);
    // The number of columns depends on both lists, so the source is set after both have been
    // filled.
    _listView->SetSource(this);
}

float SocialMenuController::GetCellViewSize(Engine::RecyclingList&, int) {
    // With a template 200 units wide, each column is given 250.
    constexpr float kWithRoomAround = 1.25f;
    return _columnTemplate->Host().place.size.x * kWithRoomAround;
}

Engine::CellView* SocialMenuController::GetCellView(Engine::RecyclingList& list, int dataIndex, int) {
    const int friendColumns = GetPlayerFriendColumnCount();
    const bool isOfFriends = dataIndex < friendColumns;
    // Restarts the count for the second section. With two friend columns, index 2 becomes 0 there
    // and starts at entry 0, and index 3 becomes 1 and starts at entry 3.
    const int inSection = isOfFriends ? dataIndex : dataIndex - friendColumns;
    auto& column = list.GetCellView(*_columnTemplate);
    column.SetData(
        isOfFriends ? _playerFriendData : _randomPlayerData,
        inSection * ColumnFriendItem::numberOfCellsPerColumn,
        Engine::Tied(this, [this](const PlayerProfileCardData& card) { OnPlayerProfilePressed(card); }),
        false);
    // Header, spacer and divider are set after SetData, which hides all three. The spacer stands
    // in for the header in the later columns of a section.
    if (inSection == 0)
        column.ShowHeader(isOfFriends ? "Friends" : "Random Players");
    else
        column.EnableHeaderSpacer(true);
    // Marks the last friend column: with two of them, index 1. Without friends the sum is at least
    // 1 and never equals 0, so no divider appears.
    if (dataIndex + 1 == friendColumns) column.ShowDivider();
    return &column;
}

void SocialMenuController::OnPlayerProfilePressed(const PlayerProfileCardData& argFriendData) {
    // While a profile is being opened, further taps are ignored, sound included.
    if (_opener.IsLoading()) return;
    PlayEvent(_onFriendItemPressAudioEvent);
    _opener.Open(*this, argFriendData.PlayerID);
}

void SocialMenuController::OnClosePressed() {
    PlayEvent(_onCloseButtonPressedAudioEvent);
    HidePrompt(Close);
}

// Opens the lounge from the lobby. Hides its button if the lounge is disabled.
class LoadSocialMenu : public Engine::Component {
public:
    void OnStarted() override {
        const auto config = SocialConfig::Instance();
        // Only a config that says so hides the button. If there is no config, it stays.
        if (config && !config->Enabled) Host().SetActive(false);
    }

    void ShowSocialMenu() {
        // While a lounge is held here, another press neither plays the sound nor makes a second
        // copy.
        if (_instSocialMenuController) return;
        PlayEvent(_onSelectAudioEventName);
        _instSocialMenuController =
            &Engine::Content::Copy(*_menuTemplate, OverlayManager::Instance()->Views());
        Overlays::ShowOverlay(*_instSocialMenuController);
        _instSocialMenuController->ShowSocialMenu();
    }

private:
    Engine::Ref<SocialMenuController> _menuTemplate;
    std::string _onSelectAudioEventName = "lobby_select_social_event";
    AUTHORED(LoadSocialMenu, _menuTemplate, _onSelectAudioEventName, ShowSocialMenu)

    Engine::Ref<SocialMenuController> _instSocialMenuController;
};
DESCRIBED(LoadSocialMenu, Engine::Component);

}  // namespace Slots
