#pragma once

#include <map>
#include <string>

#include "services/backend/events/Event.h"

namespace Services {

// A spin whose bet is being booked.
struct PaidSpin {
    const OfferedMachine& machine;
    const Coins bet;
    SpinResult result;
    const Coins win;              // of the result and of a jackpot
    Coins award = 0;              // is paid in addition to the win
    std::int64_t experience = 0;  // level-ups are counted after this
    boost::json::object reply{};  // members to add to the reply
};

// Two accounts are about to be merged. `staying` goes on, with the balances, details, machines and records of
// `kept`, which is one of the two. So a feature writes what it wants to keep to `kept`.
struct Merger {
    PlayerBook& book;
    Player &leaving, &staying, &kept;
};

// The places where a feature takes part in something common. Beside its own code it names the functions for
// those that it needs:
//
//     const bool week = AddFeature("week of wins", {.enterLobby = TellWeek, .countSpin = CountForWeek});
//
// All are called in the transaction of the request, in the order of the features' names.
struct Feature {
    // Adds members to the block "player", mostly to its "scriptData".
    void (*describePlayer)(const Act& act, boost::json::object& block) = nullptr;
    void (*enterLobby)(EventCall& call, boost::json::object& reply) = nullptr;
    void (*countSpin)(Act& act, PaidSpin& spin) = nullptr;  // before the player block is made
    // Counts the second part of a spin, which is paid once the player has chosen.
    void (*countChoice)(Act& act, const OfferedMachine& machine, const SpinResult& chosen) = nullptr;
    // Counts what else a player does: "levels" that are reached, "gifts" and "hourly coins" that are
    // collected. The caller pays what is added to the award.
    void (*countDeed)(Act& act, std::string_view deed, std::int64_t times, Coins& award) = nullptr;
    void (*merge)(Merger& merger) = nullptr;
    void (*forget)(Act& act) = nullptr;  // before the player's personal data are deleted
    // Adds messages about what others have done. Is called every few seconds while the player is there.
    void (*tellNews)(Act& act) = nullptr;
    // Adds members to the public profile of `act.player`.
    void (*describeProfile)(const Act& act, boost::json::object& profile) = nullptr;
};
bool AddFeature(const std::string& name, Feature feature);
const std::map<std::string, Feature>& Features();

// Calls a function of all features that have it: `TellFeatures(&Feature::forget, call)`.
template <class Operation, class... Arguments>
void TellFeatures(Operation Feature::* operation, Arguments&&... arguments) {
    for (const auto& [name, feature] : Features())
        if (feature.*operation) (feature.*operation)(arguments...);
}

// Plays a spin: takes the bet, draws the result, and pays and counts everything that follows. Refuses bets
// that the player has not unlocked, or cannot pay.
PaidSpin PlaySpin(Act& act, const OfferedMachine& machine, std::int64_t betIndex,
                  const std::optional<DebugSpin>& debugSpin = {});

}  // namespace Services
