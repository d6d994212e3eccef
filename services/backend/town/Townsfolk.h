#pragma once

#include <map>
#include <optional>
#include <string>
#include <string_view>

#include "services/backend/events/Event.h"

// The other players, who are played by this device. They have ordinary accounts and the same rules as the
// player. content/backend/townsfolk.json names them.
namespace Services {

constexpr std::string_view kTownPrefix = "town-";
inline bool IsOfTheTown(std::string_view player) { return player.starts_with(kTownPrefix); }

// Lets one of the townsfolk come within five minutes, to answer what was asked. Does nothing for other
// players.
void Summon(Act& act, const std::string& player);

// A visit of one of the townsfolk. Its changes cannot be undone, so a rule must refuse before it changes
// anything.
struct Visit : Act {
    Accounts& accounts;
    int visitsADay;  // from 1 to 3

    // Sends an event like the game, and answers the script data. Throws a `Refusal` if it is refused. A script
    // may add "WinsJackpot" to a spin, with the name of a tier.
    boost::json::object Send(std::string_view event, boost::json::object attributes = {});
};

// Calls a rule, and answers false if it was refused: `Attempt([&] { JoinClub(visit, club); })`.
template <class Rule>
bool Attempt(Rule rule) try {
    rule();
    return true;
} catch (const Refusal&) {
    return false;
}

// A moment at which something happens for all players, such as the end of a week.
struct DueMoment {
    PlayerBook& book;
    const Offers& offers;
    Chance& chance;
    Seconds now;
};

// What the townsfolk do for a feature. The feature adds it beside its own code:
//
//     const bool leagueLife = AddHabit("leagues", {.nextDue = NextWeekEnd, .fallDue = EndWeek});
//
// Habits are called in the order of their names. A refusal ends only the call. Random numbers must come from
// the given sources.
struct Habit {
    // Called once for each of the townsfolk, with the entry of townsfolk.json, when all have accounts.
    void (*moveIn)(Visit& visit, const boost::json::object& written) = nullptr;
    void (*visit)(Visit& visit) = nullptr;  // called before the visitor spins
    void (*welcome)(Act& act) = nullptr;    // called at the first login of a player

    // The first moment of the feature after `after`, or 0. Must be quick, because it is called before each
    // request. The moment comes before visits in the same second.
    Seconds (*nextDue)(PlayerBook& book, const Offers& offers, Seconds after) = nullptr;
    void (*fallDue)(DueMoment& moment) = nullptr;
};
bool AddHabit(const std::string& name, Habit habit);
const std::map<std::string, Habit>& Habits();

}  // namespace Services
