#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "engine/ui/CellView.h"
#include "engine/ui/Label.h"

namespace Slots {

class PlayerProfileIcon;
struct PlayerProfileCardData;
struct PlayerProfileLeagueData;

enum class PlayerLeagueCellType { LeaguePlacementCell, GlobalPlacementCell, CurrentPlayerCell };
enum class LeagueMovement { DEMOTE = -1, None, PROMOTE };

// Writes a rank as an ordinal number: "1st", "12th", "23rd".
class RankTextFormat : public Engine::Component {
public:
    static std::string Ordinal(int rank);
    void FormatRankedText(int rank) { _rankText->SetText(Ordinal(rank)); }

private:
    Engine::Ref<Engine::Label> _rankText;
    AUTHORED(RankTextFormat, _rankText)
};

// An arrow that shows whether a player will move up or down at the end of the week.
class LeagueMovementIcon : public Engine::Component {
public:
    void Initialize(LeagueMovement leagueMovement);

private:
    Engine::Ref<Engine::SceneObject> _leaguePromoteObject, _leagueDemoteObject;
    AUTHORED(LeagueMovementIcon, _leaguePromoteObject, _leagueDemoteObject)
};

// A player in a list of the leagues. The row of the player at this device is highlighted.
class PlayerLeagueCell : public Engine::CellView {
public:
    using Selected = std::function<void(const PlayerProfileCardData&)>;

    void Initialize(const PlayerProfileLeagueData& player, PlayerLeagueCellType type,
                    LeagueMovement rankMovement = LeagueMovement::None, Selected argOnProfileSelected = {});
    void Initialize(const PlayerProfileLeagueData& player, int globalRanking, Selected argOnProfileSelected);
    void HighlightCell(bool highlight) { _highlightedObject->SetActive(highlight); }
    void OnPlayerProfileClicked();

private:
    void ShowRank(int rank, bool wearsCrown);

    Engine::Ref<Engine::SceneObject> _highlightedObject;
    // The crowns of the first ranks, beginning with rank 1.
    std::vector<Engine::Ref<Engine::SceneObject>> _crownImageArray;
    Engine::Ref<PlayerProfileIcon> _playerProfileImage;
    Engine::Ref<RankTextFormat> _rankText;
    Engine::Ref<Engine::Label> _playerNameText, _leaguePointsText;
    Engine::Ref<LeagueMovementIcon> _leagueMovementImage;
    AUTHORED(PlayerLeagueCell, _highlightedObject, _crownImageArray, _playerProfileImage, _rankText,
             _playerNameText, _leaguePointsText, _leagueMovementImage, OnPlayerProfileClicked)

    std::shared_ptr<PlayerProfileCardData> _card;
    Selected _onProfileSelected;
};

}  // namespace Slots
