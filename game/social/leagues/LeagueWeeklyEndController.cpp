/*
 * Fetches the outcome of the league week when the component starts and again when the next week
 * begins. FetchResults passes a usable reply to Evaluate, which either fires _evaluatedNotShowing
 * or keeps the result in _result. From there ShowResult presents it once, called by the waiting
 * routine here or, if _waitsForGreeting is set, from outside.
 */
#include "game/social/leagues/LeagueWeeklyEndController.h"

#include "engine/object/Described.h"
#include "game/backend/events/GSLeagueUtils.h"
#include "game/social/leagues/LeagueWeeklyRewardsOverlay.h"
#include "game/social/leagues/PlayersLeague.h"
#include "game/state/GameState.h"
#include "game/state/ServerDateTime.h"
#include "game/ui/dialogs/LobbyNews.h"
#include "game/ui/dialogs/OverlayManager.h"

namespace Slots {

DESCRIBED(LeagueWeeklyEndController, Engine::Component);

void LeagueWeeklyEndController::OnStarted() {
    if (!AreLeaguesOpen()) return _evaluatedNotShowing();
    FetchResults();
}

void LeagueWeeklyEndController::FetchResults() {
    GSLeagueUtils::GetLeagueEndRewards(Tied(this, [this](std::shared_ptr<LeagueEndInfoContainer> reply) {
        if (!reply || !GSLeagueUtils::TakeLeagueTimes(*reply)) return _evaluatedNotShowing();
        Evaluate(*reply->LeagueEndInfo);
    }));
}

void LeagueWeeklyEndController::Evaluate(const LeagueEndInfo& info) {
    // A start time still ahead means the lobby is between two weeks. The wait runs whether or not
    // there is a result to show.
    if (TheGameState().LeagueStartTime > ServerDateTime::Instance().Now()) StartRoutine(AwaitNextWeek());
    const bool hasReward = info.Reward && info.Reward->CoinRewardAmount > 0;
    // A result without coins still counts if it names a league; ShowResult then shows only the
    // placement.
    if (info.FeatureStatus != 0 || (!hasReward && info.LeagueStatus->LeagueType.empty()))
        return _evaluatedNotShowing();
    _result = info;
    if (!_waitsForGreeting) StartRoutine(ShowWhenNothingIsInItsWay());
}

void LeagueWeeklyEndController::ShowResult() {
    // Call only while HasResult is true. Emptying _result first keeps the same result from being
    // shown twice.
    const LeagueEndInfo info = *std::exchange(_result, std::nullopt);
    if (info.Reward && info.Reward->CoinRewardAmount > 0)
        ShowWeeklyAwardResults(info, false);
    else
        ShowWeeklyPlacementResults(info);
}

Engine::Routine LeagueWeeklyEndController::ShowWhenNothingIsInItsWay() {
    co_await Engine::Until([] {
        const auto top = OverlayManager::Instance()->TopOverlay();
        return (top && top->AwaitsLeagueResult()) || LobbyNews::IsLobbyQuiet();
    });
    // ShowResult may have been called elsewhere during the wait, so the result is checked again.
    if (HasResult()) ShowResult();
}

// The lobby may stay open when the week ends. Its greeting is over then.
Engine::Routine LeagueWeeklyEndController::AwaitNextWeek() {
    // Held as a copy, so the wait keeps its target even if the game state takes new times
    // meanwhile.
    const auto start = TheGameState().LeagueStartTime;
    co_await Engine::Until([start] { return ServerDateTime::Instance().Now() >= start; });
    // Cleared before fetching, so that Evaluate starts the display itself instead of leaving it to
    // the greeting.
    _waitsForGreeting = false;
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
