/*
 * Declares the panels from which profile windows are built. An owner passes the profile record to
 * the summary and statistics, and a league or null to the league panel. PlayerStatisticsController
 * is also the source of its list, so the list calls back into it for the number, height and
 * content of cells. The tab buttons do not switch pages themselves: they report the press, and
 * their owner decides what to show and which tab to disable.
 */
#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "engine/ui/CellView.h"
#include "engine/ui/Label.h"
#include "engine/ui/RecyclingList.h"
#include "game/state/player/ProfileRecords.h"

namespace Engine {
class Slider;
}

// The parts that the player's own profile and those of others have in common.
namespace Slots {

class ButtonDisableHandler;
class LeagueCountdownTimer;
class LeagueIconController;
class LeagueStarsController;
class PlayerProfileIcon;

// Shows portrait, name, level, keys and coins.
class PlayerProfileStatsComponent : public Engine::Component {
public:
    // Fills the whole summary. The setters below change a single part afterwards, so an edited
    // name, portrait or ring can be shown without a new record.
    void Initialize(const PlayerProfileData& argFriendData);
    void SetPlayerAvatar(const std::string& argAvatarIconName);
    void SetPlayerRing(const PlayerProfileCardData& argPlayerCard);
    void SetPlayerName(const std::string& argName) { _playerName->SetText(argName); }

private:
    Engine::Ref<PlayerProfileIcon> _playerProfileIcon;
    Engine::Ref<Engine::Label> _playerName, _playerLevel, _playerExpPercent, _playerKeyCount,
        _playerCoinCount;
    Engine::Ref<Engine::Slider> _playerExpSlider;
    AUTHORED(PlayerProfileStatsComponent, _playerProfileIcon, _playerName, _playerLevel, _playerExpPercent,
             _playerKeyCount, _playerCoinCount, _playerExpSlider)
};

// One line of the statistics list. It holds no data besides its labels, so a cell can be reused
// for another line by calling SetData again.
class PlayerStatisticItem : public Engine::CellView {
public:
    void SetData(const Statistic& statData);

private:
    Engine::Ref<Engine::Label> _statisticNameText, _playerStatisticValueText;
    AUTHORED(PlayerStatisticItem, _statisticNameText, _playerStatisticValueText)
};

// The page with a player's statistics, as the backend has counted them.
class PlayerStatisticsController : public Engine::Component, public Engine::IListSource {
public:
    // Copies the statistics, so later changes to the record do not appear until this is called
    // again. Show reloads the list from that copy.
    void Initialize(const PlayerProfileData& argFriendData);
    void Show();
    void Hide() { _parentStatsContent->SetActive(false); }
    PlayerProfileStatsComponent& PlayerProfileStats() const { return *_playerProfileStats; }

    // Counts the same vector that GetCellView reads. Code that changes scrollData has to reload
    // the list, or the list works with an outdated count.
    int GetNumberOfCells(Engine::RecyclingList&) override { return int(scrollData.size()); }
    float GetCellViewSize(Engine::RecyclingList&, int) override;
    // Returns null for an index outside the data.
    Engine::CellView* GetCellView(Engine::RecyclingList& list, int dataIndex, int) override;

private:
    Engine::Ref<Engine::RecyclingList> _listView;
    Engine::Ref<PlayerProfileStatsComponent> _playerProfileStats;
    Engine::Ref<PlayerStatisticItem> _playerStatisticItemTemplate;
    Engine::Ref<Engine::SceneObject> _parentStatsContent;
    AUTHORED(PlayerStatisticsController, _listView, _playerProfileStats, _playerStatisticItemTemplate,
             _parentStatsContent)

    std::vector<Statistic> scrollData;
};

// Shows a player's league, or the level that opens the leagues.
class PlayerProfileLeagueController : public Engine::Component {
public:
    // The league is read during the call and the pointer is not kept, so it need not live any
    // longer.
    void Initialize(const League* argLeagueData);  // null if the player has not reached the leagues yet

private:
    void SetLeagueControllerUnlocked();
    void SetLeagueControllerLocked();
    void SetLeagueTextColor(int argLeagueTier);

    Engine::Ref<Engine::SceneObject> _parentUnlockedContent, _parentLockedContent;
    Engine::Ref<Engine::Label> _unlockLeaguesText, _leaguePlacement, _leaguePoints, _leagueRank;
    Engine::Ref<LeagueCountdownTimer> _leagueEndingTimer;
    Engine::Ref<LeagueIconController> _leagueRankImage;
    Engine::Ref<LeagueStarsController> _leagueStarsController;
    // May be shorter than the number of tiers; a tier without an entry gets the default color.
    std::vector<Engine::Color> _leagueTextColors;  // indexed by tier
    AUTHORED(PlayerProfileLeagueController, _parentUnlockedContent, _parentLockedContent, _unlockLeaguesText,
             _leaguePlacement, _leaguePoints, _leagueRank, _leagueEndingTimer, _leagueRankImage,
             _leagueStarsController, _leagueTextColors)
};

// A tab of a profile. The selected tab cannot be pressed.
class PlayerProfileTabButton : public Engine::Component {
public:
    // A new tab has to be added to the description below as well, which repeats the names for
    // lookup at run time.
    enum TabType { None, Profile, Stats, Friends };
    BOOST_DESCRIBE_NESTED_ENUM(TabType, None, Profile, Stats, Friends)

    void Initialize(std::function<void(PlayerProfileTabButton&, bool withSound)> argSelectCallback);
    // False marks the tab as selected, true makes it available again.
    void SetButtonEnabled(bool argEnabled);
    TabType TabTypeProperty() const { return _tabType; }

private:
    // True asks for the click sound; an owner that selects a tab from code can pass false to its
    // own function. Initialize stores the callback before it connects the button, so no press
    // arrives ahead of it.
    void OnButtonPressed() { _onSelectCallback(*this, true); }

    // Set in content, which is how an owner tells its tabs apart. It stays None if content gives
    // no value.
    TabType _tabType = None;
    Engine::Ref<ButtonDisableHandler> _button;
    Engine::Ref<Engine::SceneObject> _selectedButtonObject;
    AUTHORED(PlayerProfileTabButton, _tabType, _button, _selectedButtonObject)

    std::function<void(PlayerProfileTabButton&, bool)> _onSelectCallback;
};

}  // namespace Slots
