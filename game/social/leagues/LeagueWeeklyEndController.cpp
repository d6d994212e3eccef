#include "game/social/leagues/LeagueWeeklyEndController.h"

#include "engine/object/Described.h"
#include "game/backend/events/GSLeagueUtils.h"
#include "game/social/leagues/LeagueWeeklyRewardsOverlay.h"
#include "game/social/leagues/PlayersLeague.h"
#include "game/state/GameState.h"
#include "game/state/ServerDateTime.h"

namespace Slots {

DESCRIBED(LeagueWeeklyEndController, Engine::Component);

void LeagueWeeklyEndController::OnStarted() {
    if (!AreLeaguesOpen()) return _evaluatedNotShowing();
    FetchResults();
}

void LeagueWeeklyEndController::FetchResults() {
    GSLeagueUtils::GetLeagueEndRewards(Tied(this, [this](std::shared_ptr<LeagueEndInfoContainer> reply) {
        if (reply && GSLeagueUtils::TakeLeagueTimes(*reply)) Evaluate(*reply->LeagueEndInfo);
    }));
}

void LeagueWeeklyEndController::Evaluate(const LeagueEndInfo& info) {
    if (TheGameState().LeagueStartTime > ServerDateTime::Instance().Now()) StartRoutine(AwaitNextWeek());
    const bool hasReward = info.Reward && info.Reward->CoinRewardAmount > 0;
    if (!hasReward && info.LeagueStatus->LeagueType.empty()) return _evaluatedNotShowing();
    if (info.FeatureStatus != 0) return;
    hasReward ? ShowWeeklyAwardResults(info, false) : ShowWeeklyPlacementResults(info);
}

// The lobby may stay open when the week ends.
Engine::Routine LeagueWeeklyEndController::AwaitNextWeek() {
    const auto start = TheGameState().LeagueStartTime;
    co_await Engine::Until([start] { return ServerDateTime::Instance().Now() >= start; });
    FetchResults();
}

void LeagueWeeklyEndController::OnFrame() {
    if (std::exchange(TriggerDebug, false)) ShowWeeklyAwardResults({}, true);
}

void LeagueWeeklyEndController::ShowWeeklyAwardResults(const LeagueEndInfo& argLeagueEndReward,
                                                       bool argDebug) const {
    LeagueWeeklyRewardsOverlay& overlay = LeagueWeeklyRewardsOverlay::Open();
    overlay.Initialize(argLeagueEndReward, false,
                       _showsStandings ? argLeagueEndReward.LeagueBucket : LeaguePlayers(), argDebug);
    if (!_showsStandings) overlay.OnClaimButtonPressed();  // skips the first page, whose list would be empty
}

void LeagueWeeklyEndController::ShowWeeklyPlacementResults(const LeagueEndInfo& argLeagueEndReward) {
    LeagueWeeklyRewardsOverlay& overlay = LeagueWeeklyRewardsOverlay::Open();
    overlay.Initialize(argLeagueEndReward, true, {}, false);
    overlay.ShowWeeklyLeaguePlacement();
}

}  // namespace Slots
