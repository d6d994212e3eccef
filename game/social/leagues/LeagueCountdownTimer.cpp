/*
 * Chooses which of the game state's two league times to count down to, and hands it with the
 * callback to the base timer. Any style other than LEAGUE_START means the end.
 */
#include "game/social/leagues/LeagueCountdownTimer.h"

#include "engine/object/Described.h"
#include "game/state/GameState.h"

namespace Slots {

DESCRIBED(LeagueCountdownTimer, CountdownTimer);

void LeagueCountdownTimer::ResetCountdown(LeagueCountdownStyle leagueCountdownStyle,
                                          std::function<void()> callback) {
    const bool isToStart = leagueCountdownStyle == LeagueCountdownStyle::LEAGUE_START;
    SetCountdownTime(isToStart ? TheGameState().LeagueStartTime : TheGameState().LeagueEndTime,
                     std::move(callback));
}

}  // namespace Slots
