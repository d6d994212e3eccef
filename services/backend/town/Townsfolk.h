#pragma once

#include <map>
#include <optional>
#include <string>
#include <string_view>

#include "services/backend/events/Event.h"

// The other players, who are played by this device. They have ordinary accounts and the same rules as the
// player. content/backend/townsfolk.json names them.
namespace Services {

constexpr Seconds kMinute = 60, kHour = 60 * kMinute, kDay = 24 * kHour;

constexpr std::string_view kTownPrefix = "town-";
inline bool IsOfTheTown(std::string_view player) { return player.starts_with(kTownPrefix); }

// Whoever is asked something comes within five minutes. Nothing for somebody who comes when he likes.
void Summon(Act& act, const std::string& player);

// One of the townsfolk is at the quay. Nothing of a visit is undone, so a rule refuses before it changes
// anything.
struct Visit : Act {
    Accounts& accounts;
    int visitsADay;  // 1 to 3: how keen he is

    // Sends an event as the game would, and answers its script data. Throws the `Refusal`.
    boost::json::object Send(std::string_view event, boost::json::object attributes = {});
};

// `Attempt([&] { JoinClub(visit, club); })`: whether the rule was not refused.
template <class Rule>
bool Attempt(Rule rule) try {
    rule();
    return true;
} catch (const Refusal&) {
    return false;
}

// A moment that has fallen due for all.
struct DueMoment {
    PlayerBook& book;
    const Offers& offers;
    Chance& chance;
    Seconds now;

    Act For(Player& player) const { return {player, book, offers, chance, chance, now}; }
};

// A feature's share in the life of the town, named beside its own code:
//
//     const bool leagueLife = AddHabit("leagues", {.nextDue = NextWeekEnd, .fallDue = EndWeek});
//
// Habits take their turns by their names. A refusal ends only that turn. Draw from the given chances alone.
struct Habit {
    // Once for each of the townsfolk, with his entry of townsfolk.json. By then all have their accounts.
    void (*moveIn)(Visit& visit, const boost::json::object& written) = nullptr;
    void (*visit)(Visit& visit) = nullptr;  // before he spins
    void (*welcome)(Act& act) = nullptr;    // at the first login of somebody who is not of the town

    // The feature's first moment that is later than `after`, or 0. It is asked before every request: keep it
    // cheap. The moment comes before the visits of the same second. Of the time that a long absence skips,
    // only the first moment is played.
    Seconds (*nextDue)(PlayerBook& book, const Offers& offers, Seconds after) = nullptr;
    void (*fallDue)(DueMoment& moment) = nullptr;
};
bool AddHabit(const std::string& name, Habit habit);
const std::map<std::string, Habit>& Habits();

}  // namespace Services
