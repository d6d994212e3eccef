/*
 * Fills the two league lists, the player's own bucket and the global leaders, and runs their
 * countdowns. Both lists hand their rows to LeagueList::List, which stores them, attaches the
 * scroller and shows either the countdown or the notice that the week has ended. The scroller then
 * asks GetCellView for cells, and Fill of the concrete list decides what a row shows. The bucket
 * also marks who moves up or down, using the ranks that ShowZones stores.
 */
#include "game/social/leagues/LeagueLists.h"

#include <algorithm>

#include "engine/object/Described.h"
#include "engine/object/Log.h"
#include "engine/scene/World.h"
#include "game/core/checks/KVNAssert.h"
#include "game/core/text/Format.h"
#include "game/social/SocialWindow.h"
#include "game/social/leagues/LeagueCountdownTimer.h"
#include "game/social/leagues/LeagueIconController.h"
#include "game/social/leagues/LeagueStarsController.h"
#include "game/social/leagues/LeagueTabController.h"
#include "game/social/leagues/PlayersLeague.h"
#include "game/state/player/SlotsGSPlayerState.h"
#include "game/state/social/LeagueConfig.h"

namespace Slots {

DESCRIBED(LeagueEndedController, Engine::Component);
DESCRIBED(LeagueList, Engine::Component);
DESCRIBED(LeaguePlacementController, LeagueList);
DESCRIBED(GlobalPlacementController, LeagueList);

void LeagueEndedController::OnCreated() {
    _leagueCountdownTimer->ResetCountdown(LeagueCountdownStyle::LEAGUE_START, [] {
        // Looks for the window only when the countdown ends, so nothing happens if it is gone by
        // then.
        if (auto* window = Engine::TheWorld().FindComponent<LeagueTabController>()) window->TakeUpNewWeek();
    });
}

// ---- Both lists ----

void LeagueList::List(LeaguePlayers players, int featureStatus,
                      PlayerLeagueCell::Selected onProfileSelected) {
    constexpr int kWeekIsOver = 2;
    // GetCellView dereferences the entries without a check, so null players are dropped here. This
    // also closes the gaps in the indices.
    std::erase(players, nullptr);
    _playerData = std::move(players);
    _onProfileSelected = std::move(onProfileSelected);
    _scroller->SetSource(this);
    // Clears a notice that an earlier failure may have left.
    _failed->SetActive(false);
    _leagueEndedController->Host().SetActive(featureStatus == kWeekIsOver);
    if (featureStatus != kWeekIsOver) CountDown();
}

void LeagueList::ShowFailure() {
    // Empties the list and its callback. Status 0 isn't the end of the week, so the countdown runs
    // on. The notice must be turned on afterwards, because List turns it off.
    List({}, 0, {});
    _failed->SetActive(true);
}

void LeagueList::CountDown() {
    // When the week ends while the list is open, the notice appears without new data from the
    // server.
    _leagueLeagueCountdownTimer->ResetCountdown(LeagueCountdownStyle::LEAGUE_END,
                                                Tied(this, [this] { ShowLeagueEndedController(); }));
}

void LeagueList::StopCountdown() { _leagueLeagueCountdownTimer->Clear(); }

float LeagueList::GetCellViewSize(Engine::RecyclingList&, int) { return _cellTemplate->Host().place.size.y; }

Engine::CellView* LeagueList::GetCellView(Engine::RecyclingList& list, int dataIndex, int) {
    // An index outside the rows gives no cell.
    if (!KVNAssert::MustBeValidIndex(dataIndex, std::ssize(_playerData), "GetCellView: Invalid scrollData"))
        return nullptr;
    PlayerLeagueCell& cell = list.GetCellView(*_cellTemplate);
    Fill(cell, *_playerData[std::size_t(dataIndex)], dataIndex);
    return &cell;
}

// ---- The bucket ----

static std::shared_ptr<PlayerProfileLeagueData> OwnRow(const LeagueBucketInfo* info) {
    // Gives null if there is no bucket or the player isn't in it. The bucket may still hold null
    // entries at this point, hence the check in the search.
    if (!info) return nullptr;
    const auto own = std::ranges::find_if(
        info->Bucket, [](const auto& player) { return player && player->PlayerId == OwnPlayerId(); });
    return own == info->Bucket.end() ? nullptr : *own;
}

// The header comes from the player's row in the bucket if that has a league, and otherwise from
// the stored standing. It is filled before the check for a missing bucket, so the league stays
// visible when the list fails. The player's own cell starts hidden and returns only if a row was
// found.
void LeaguePlacementController::Initialize(const LeagueBucketInfo* info,
                                           PlayerLeagueCell::Selected argOnProfileSelected) {
    _currentPlayerLeagueCell->Host().SetActive(false);
    _resultsWait->SetActive(info && info->IsOver);
    const auto own = OwnRow(info);
    const auto standing = own && own->League ? own->League : OwnStanding();
    if (!standing) return ShowFailure();
    _leagueNameText->SetText(standing->LeagueName() + " League");
    _leagueIconController->SetLeagueIcon(standing->LeagueTier);
    _leagueStarsController->SetStars(standing->LeagueStars);
    // Must come before any call of GetRankMovement, which reads the ranks stored here.
    ShowZones(*standing);
    if (!info) return ShowFailure();  // the league's week may have ended meanwhile, and with it the standing
    // An empty bucket is logged but still shown as an empty list, not as a failure.
    if (info->Bucket.empty()) Engine::LogError("Player's bucket data did not come back from the server.");
    List(info->Bucket, info->FeatureStatus, std::move(argOnProfileSelected));
    // List may just have started the countdown, so stopping it has to come after.
    if (info->IsOver) StopCountdown();
    if (!own) return;
    _currentPlayerLeagueCell->Host().SetActive(true);
    _currentPlayerLeagueCell->Initialize(*own, PlayerLeagueCellType::CurrentPlayerCell,
                                         GetRankMovement(own->League.get()));
}

void LeaguePlacementController::ShowZones(const LeagueData& standing) {
    const LeagueConfig* config = LeagueConfig::Instance();
    const LeagueTierData* tier = config ? config->GetTierDataByTierName(standing.LeagueName()) : nullptr;
    // Stars count from 1 and the vector from 0. A star outside the tier, or an unknown tier, falls
    // back to default data.
    const bool isKnown = tier && standing.LeagueStars >= 1 && standing.LeagueStars <= std::ssize(tier->Stars);
    const LeagueStarsData star =
        isKnown ? tier->Stars[std::size_t(standing.LeagueStars - 1)] : LeagueStarsData();
    _moveUpRank = star.MoveUpRankRequirement();
    _moveDownRank = star.MoveDownRankRequirement();
    // A rank of -1 means that the star has no such zone.
    _leaguePromotionParent->SetActive(_moveUpRank != -1);
    _leagueDemotionParent->SetActive(_moveDownRank != -1);
    _promoteRequirement->SetText(Format("Top {0}", _moveUpRank));
    _demoteRequirement->SetText(Format("From rank {0}", _moveDownRank));
}

// A row has only marks that the zones beside the list explain.
LeagueMovement LeaguePlacementController::GetRankMovement(const LeagueData* argLeagueData) const {
    // Say the top 10 move up and rank 40 and below move down. With points, rank 10 is promoted,
    // rank 25 stays and rank 40 is demoted. Without points, even rank 5 is demoted, because
    // promotion and safety both need points.
    if (!argLeagueData) return LeagueMovement::None;
    const int rank = argLeagueData->LeagueRank;
    if (rank <= _moveUpRank && argLeagueData->LeaguePoints > 0) return LeagueMovement::PROMOTE;
    // Without a demotion zone nobody can drop, whatever their points.
    if (_moveDownRank < 1) return LeagueMovement::None;
    const bool isSafe = rank < _moveDownRank && argLeagueData->LeaguePoints != 0;
    // There is nothing below the first star of Bronze, so its players are never marked for
    // demotion.
    const bool isLowest = argLeagueData->LeagueName() == "Bronze" && argLeagueData->LeagueStars == 1;
    return isSafe || isLowest ? LeagueMovement::None : LeagueMovement::DEMOTE;
}

// The index isn't needed, as the mark depends on the rank in the player's own league data.
void LeaguePlacementController::Fill(PlayerLeagueCell& cell, const PlayerProfileLeagueData& player,
                                     int) const {
    cell.Initialize(player, PlayerLeagueCellType::LeaguePlacementCell, GetRankMovement(player.League.get()),
                    _onProfileSelected);
}

// ---- The leaders ----

void GlobalPlacementController::Initialize(const GlobalRankingInfo* info,
                                           PlayerLeagueCell::Selected argOnProfileSelected) {
    // Unlike the bucket, this list has no header to fill first.
    if (!info) return ShowFailure();
    List(info->LeadersDetail, info->FeatureStatus, std::move(argOnProfileSelected));
}

void GlobalPlacementController::Fill(PlayerLeagueCell& cell, const PlayerProfileLeagueData& player,
                                     int dataIndex) const {
    // The place comes from the position in the list: index 0 is shown as 1.
    cell.Initialize(player, dataIndex + 1, _onProfileSelected);
}

}  // namespace Slots
