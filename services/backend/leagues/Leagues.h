#pragma once

#include <optional>
#include <string>
#include <vector>

#include "services/backend/events/Event.h"
#include "services/backend/leagues/LeagueTable.h"

// The weekly leagues. Players of neighbouring leagues are ranked in buckets by the points of one week,
// from Monday 00:00 to Sunday 23:50; then the best rise and the last fall.
namespace Services {

// ---- A player's place ----

struct LeaguePlace {
    Standing standing;
    Seconds lastScored = 0;  // among equal points, the earlier ranks higher
};
BOOST_DESCRIBE_STRUCT(LeaguePlace, (), (standing, lastScored))
constexpr Mark<LeaguePlace> kLeaguePlace{"league place"};

// Leagues open together with the daily challenges.
bool HasLeagues(const Player& player, const Offers& offers);
void JoinLeagues(Act& act);             // puts a new player into the lowest bucket; does nothing for others
void EarnLeaguePoints(Act& act, std::int64_t points);

// How much one of the townsfolk plays, in percent. Who has risen above the league in which they are at home
// takes it easier, and who has fallen makes an effort. So all leagues stay inhabited.
int LeagueAmbition(const Act& act, std::string_view home);

// ---- Who is ahead ----

struct RankedPlayer {
    std::string id;
    Standing standing;
    std::int64_t points = 0;
    Seconds lastScored = 0;
};
BOOST_DESCRIBE_STRUCT(RankedPlayer, (), (id, standing, points, lastScored))
using Ranking = std::vector<RankedPlayer>;  // the best first

Ranking BucketOf(PlayerBook& book, const Player& player);  // empty if the player has not joined
Ranking RankEverybody(PlayerBook& book);
int LeagueRankOf(PlayerBook& book, const Player& player);  // from 1; 0 if the player has not joined

// ---- The week ----

// The end of the present week, or of the one that has just ended.
Seconds LeagueWeekEnd(PlayerBook& book, Seconds now);
Seconds NextLeagueWeek(Seconds now);
bool IsBetweenLeagueWeeks(Seconds now);  // points don't count then, and there are no results yet

// A result waits until the player collects it. Rewards of several weeks are added up.
struct LeagueResult {
    Coins reward = 0;
    bool hasNewPerk = false;
    Ranking bucket;
};
BOOST_DESCRIBE_STRUCT(LeagueResult, (), (reward, hasNewPerk, bucket))
constexpr Mark<std::optional<LeagueResult>> kLeagueResult{"league result"};

void EndLeagueWeek(PlayerBook& book, const Offers& offers, Chance& chance);
void EndLeagueWeekEarly(PlayerBook& book, Seconds moment);  // for developers

}  // namespace Services
