#pragma once

#include "engine/ui/RecyclingList.h"
#include "game/social/leagues/PlayerLeagueCell.h"
#include "game/state/social/LeagueRecords.h"

// The two pages of the leagues' dialog that list players.
namespace Slots {

class LeagueCountdownTimer;
class LeagueIconController;
class LeagueStarsController;

// Covers a list between two weeks of the league, and counts down to the next one.
class LeagueEndedController : public Engine::Component {
public:
    void OnCreated() override;

private:
    Engine::Ref<LeagueCountdownTimer> _leagueCountdownTimer;
    AUTHORED(LeagueEndedController, _leagueCountdownTimer)
};

// The base of both pages: a list of players, and a countdown to the end of the week.
class LeagueList : public Engine::Component, public Engine::IListSource {
public:
    void ShowLeagueEndedController() { _leagueEndedController->Host().SetActive(true); }

    int GetNumberOfCells(Engine::RecyclingList&) override { return int(_playerData.size()); }
    float GetCellViewSize(Engine::RecyclingList&, int dataIndex) override;
    Engine::CellView* GetCellView(Engine::RecyclingList& list, int dataIndex, int cellIndex) override;

protected:
    void List(LeaguePlayers players, int featureStatus, PlayerLeagueCell::Selected onProfileSelected);
    void ShowFailure();  // called if the players could not be fetched
    void CountDown();
    void StopCountdown();
    virtual void Fill(PlayerLeagueCell& cell, const PlayerProfileLeagueData& player, int dataIndex) const = 0;

    PlayerLeagueCell::Selected _onProfileSelected;

private:
    Engine::Ref<Engine::RecyclingList> _scroller;
    Engine::Ref<PlayerLeagueCell> _cellTemplate;
    Engine::Ref<LeagueCountdownTimer> _leagueLeagueCountdownTimer;
    Engine::Ref<LeagueEndedController> _leagueEndedController;
    Engine::Ref<Engine::SceneObject> _failed;
    AUTHORED(LeagueList, _scroller, _cellTemplate, _leagueLeagueCountdownTimer, _leagueEndedController,
             _failed)

    LeaguePlayers _playerData;
};

// The player's bucket: the group of players who compete this week. It marks the ranks that rise and fall,
// and keeps the player's own row visible below the list.
class LeaguePlacementController : public LeagueList {
public:
    void Initialize(const LeagueBucketInfo* info, PlayerLeagueCell::Selected argOnProfileSelected);
    LeagueMovement GetRankMovement(const LeagueData* argLeagueData) const;

private:
    void ShowZones(const LeagueData& standing);
    void Fill(PlayerLeagueCell& cell, const PlayerProfileLeagueData& player, int dataIndex) const override;

    Engine::Ref<Engine::Label> _leagueNameText, _promoteRequirement, _demoteRequirement;
    Engine::Ref<Engine::SceneObject> _leaguePromotionParent, _leagueDemotionParent, _resultsWait;
    Engine::Ref<LeagueIconController> _leagueIconController;
    Engine::Ref<LeagueStarsController> _leagueStarsController;
    Engine::Ref<PlayerLeagueCell> _currentPlayerLeagueCell;
    AUTHORED(LeaguePlacementController, _leagueNameText, _promoteRequirement, _demoteRequirement,
             _leaguePromotionParent, _leagueDemotionParent, _leagueIconController, _leagueStarsController,
             _currentPlayerLeagueCell, _resultsWait)

    int _moveUpRank = 0, _moveDownRank = 0;  // -1 if nobody moves up or down
};

// The best players of all leagues this week.
class GlobalPlacementController : public LeagueList {
public:
    void Initialize(const GlobalRankingInfo* info, PlayerLeagueCell::Selected argOnProfileSelected);

private:
    void Fill(PlayerLeagueCell& cell, const PlayerProfileLeagueData& player, int dataIndex) const override;
};

}  // namespace Slots
