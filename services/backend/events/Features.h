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
    Coins award = 0;              // beside the win: it is paid with it
    std::int64_t experience = 0;  // no level has been counted yet
    boost::json::object reply{};  // members that the reply to the spin gets
};

// Two accounts are about to become one: `staying` gets the balances, details, machines and records of `kept`,
// which is one of the two. So what shall last is written to `kept`.
struct Merger {
    PlayerBook& book;
    Player &leaving, &staying, &kept;
};

// Where a feature takes part in what all have in common. It names what it needs beside its own code:
//
//     const bool week = AddFeature("week of wins", {.enterLobby = TellWeek, .countSpin = CountForWeek});
//
// All of it happens in the transaction of the request, for one feature after another, by their names.
struct Feature {
    // Sets its members of the block "player"; most belong into the block's "scriptData".
    void (*describePlayer)(const Act& act, boost::json::object& block) = nullptr;
    void (*enterLobby)(EventCall& call, boost::json::object& reply) = nullptr;
    void (*countSpin)(Act& act, PaidSpin& spin) = nullptr;  // before the player block is made
    // The rest of a spin, which is paid once the player has chosen.
    void (*countChoice)(Act& act, const OfferedMachine& machine, Coins win) = nullptr;
    void (*merge)(Merger& merger) = nullptr;
    void (*forget)(Act& act) = nullptr;  // before the player's name and personal records go
    // Sets its members of the profile that anybody may see of `act.player`.
    void (*describeProfile)(const Act& act, boost::json::object& profile) = nullptr;
};
bool AddFeature(const std::string& name, Feature feature);
const std::map<std::string, Feature>& Features();

// `TellFeatures(&Feature::forget, call)`
template <class Operation, class... Arguments>
void TellFeatures(Operation Feature::* operation, Arguments&... arguments) {
    for (const auto& [name, feature] : Features())
        if (feature.*operation) (feature.*operation)(arguments...);
}

// The rule of a spin, for whoever plays: takes the bet, draws the result, and pays and counts all that comes
// of it. Refuses a bet that the player does not have, or cannot pay.
PaidSpin PlaySpin(Act& act, const OfferedMachine& machine, std::int64_t betIndex,
                  const std::optional<DebugSpin>& debugSpin = {});

}  // namespace Services
