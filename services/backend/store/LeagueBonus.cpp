/*
 * Finds a benefit by the player's standing in the league table, or answers 0 without leagues.
 */
#include "services/backend/store/LeagueBonus.h"

#include "services/backend/leagues/Leagues.h"

namespace Services {

float LeagueBenefit(const Act& act, std::string_view benefit) {
    if (!HasLeagues(act.player, act.offers)) return 0;
    return LeagueTable(act.offers).Benefit(act.player.Read(kLeaguePlace).standing, benefit);
}

}  // namespace Services
