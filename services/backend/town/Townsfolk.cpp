/*
 * Connects the townsfolk with the rules: Summon notes an extra visit in the town's record, Send
 * passes an event to its handler as if a game had sent it, and the features' habits are collected
 * for the town to call.
 */
#include "services/backend/town/Townsfolk.h"

#include <stdexcept>

#include "services/backend/town/TownRecords.h"

namespace Services {

void Summon(Act& act, const std::string& player) {
    constexpr Seconds kSoonest = 20, kLatest = 5 * kMinute;
    if (!IsOfTheTown(player) || !act.book.Find(kTown, kTheTown)) return;
    TownState& town = act.book.Change(kTown, kTheTown);
    const auto way = Seconds(LuckOf(town.seed, player, act.now) % (kLatest - kSoonest));
    // At 1000, with the town played until 900, the visit comes between 1020 and 1299. It must lie
    // after playedUntil to be found, and an earlier summons stays.
    town.summoned.try_emplace(player, std::max(act.now, town.playedUntil) + kSoonest + way);
}

boost::json::object Visit::Send(std::string_view event, boost::json::object attributes) {
    const auto handler = FindEvent(event);
    if (!handler) throw Refusal("eventKey", "UNKNOWN");
    const GSData request(std::move(attributes));
    std::optional<DebugSpin> nextSpin;
    if (const auto jackpot = request.GetString("WinsJackpot")) nextSpin = DebugSpin{.jackpot = *jackpot};
    EventCall call{*this, request, accounts, nextSpin};
    return handler(call);
}

// Inside a function, so that it exists when the first feature adds itself during the start of the
// program.
static std::map<std::string, Habit>& AddedHabits() {
    static std::map<std::string, Habit> habits;
    return habits;
}

bool AddHabit(const std::string& name, Habit habit) {
    if (!AddedHabits().emplace(name, habit).second)
        throw std::logic_error("two habits of the town are called " + name);
    return true;
}

const std::map<std::string, Habit>& Habits() { return AddedHabits(); }

}  // namespace Services
