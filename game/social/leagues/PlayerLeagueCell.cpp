/*
 * Fills one row of a league list from a player's record: name, picture, points, rank, crown and
 * movement arrows. The general Initialize does the work, and the one for global rankings calls it
 * and then replaces the rank. The row keeps the player's card and a callback, and a click on the
 * profile hands that card to the callback.
 */
#include "game/social/leagues/PlayerLeagueCell.h"

#include "engine/object/Described.h"
#include "game/audio/AudioManager.h"
#include "game/core/text/Format.h"
#include "game/social/SocialWindow.h"
#include "game/social/leagues/PlayersLeague.h"
#include "game/state/player/ProfileRecords.h"
#include "game/state/player/SlotsGSPlayerState.h"
#include "game/state/social/LeagueRecords.h"
#include "game/ui/widgets/PlayerProfileIcon.h"

namespace Slots {

DESCRIBED(RankTextFormat, Engine::Component);
DESCRIBED(LeagueMovementIcon, Engine::Component);
DESCRIBED(PlayerLeagueCell, Engine::CellView);

// The last digit picks the ending, but 10 to 19 in each hundred take "th". So 112 gives 12 / 10 =
// 1 and "112th", while 23 gives "23rd". Last digits above 3 and negative ones fall back to index
// 0.
std::string RankTextFormat::Ordinal(int rank) {
    constexpr const char* kEndings[] = {"th", "st", "nd", "rd"};
    const int last = rank % 10;
    const bool isTeen = rank % 100 / 10 == 1;
    return std::to_string(rank) + kEndings[isTeen || last < 0 || last > 3 ? 0 : last];
}

void LeagueMovementIcon::Initialize(LeagueMovement leagueMovement) {
    _leaguePromoteObject->SetActive(leagueMovement == LeagueMovement::PROMOTE);
    _leagueDemoteObject->SetActive(leagueMovement == LeagueMovement::DEMOTE);
}

void PlayerLeagueCell::Initialize(const PlayerProfileLeagueData& player, PlayerLeagueCellType type,
                                  LeagueMovement rankMovement, Selected argOnProfileSelected) {
    // A player without a league gets a default standing, so the row can still be filled.
    const LeagueData standing = player.League ? *player.League : LeagueData();
    _card = player.Card;
    _onProfileSelected = std::move(argOnProfileSelected);
    if (type != PlayerLeagueCellType::CurrentPlayerCell) Host().SetName(player.DisplayName);
    _playerNameText->SetText(player.DisplayName);
    _card ? _playerProfileImage->Initialize(*_card) : _playerProfileImage->Reset();
    _leaguePointsText->SetText(ToText(standing.LeaguePoints, "n0"));
    _leagueMovementImage->Initialize(rankMovement);
    ShowRank(standing.LeagueRank, type != PlayerLeagueCellType::CurrentPlayerCell);
    HighlightCell(player.PlayerId == OwnPlayerId());
}

void PlayerLeagueCell::Initialize(const PlayerProfileLeagueData& player, int globalRanking,
                                  Selected argOnProfileSelected) {
    Initialize(player, PlayerLeagueCellType::GlobalPlacementCell, LeagueMovement::None,
               std::move(argOnProfileSelected));
    // Replaces the league rank that the call above has just shown.
    ShowRank(globalRanking, true);
}

// Counting starts at 1, so rank 2 lights only the second crown. Rank 0 or a rank beyond the crowns
// lights none.
void PlayerLeagueCell::ShowRank(int rank, bool wearsCrown) {
    _rankText->FormatRankedText(rank);
    for (int crowned = 0; const auto& crown : _crownImageArray)
        crown->SetActive(++crowned == rank && wearsCrown);
}

void PlayerLeagueCell::OnPlayerProfileClicked() {
    AudioManager::Instance()->TriggerOneShot("leagues_profile_screen_open_event");
    if (_onProfileSelected && _card) _onProfileSelected(*_card);
}

}  // namespace Slots
