#pragma once

#include <functional>
#include <map>
#include <stdexcept>
#include <string>

#include <boost/json/object.hpp>

namespace Services {
struct Fault;
}

namespace Slots {

// The steps that scripts have for this game alone:
//
//     state                           prints a line of JSON: scenes, balances, machines, dialogs
//     service GetSpin late 5          what goes wrong with its next answer: refuse, late, silent or broken
//     outcome FreeSpins               the next spin is one that an author has named
//
// And `wait idle` gets its `PatientPlayer`.
void AddDriverSteps();

namespace DriverSteps {

boost::json::object State();  // what `state` prints

// A feature adds what scripts need of it beside its own code. Its busy checks are asked before the game's:
//
//     const DriverSteps::Addition vaultSteps([] {
//         DriverSteps::AddState([](auto& state) { state["vault"] = VaultCoins(); });
//         Engine::Driver::AddBusyCheck([] { return IsVaultOpening() ? "the vault opens" : ""; });
//     });
struct Addition {
    explicit Addition(void (*install)());
};

// What a busy check throws if only the script can say how to go on: whether to pay, for one.
struct DecisionNeeded : std::runtime_error {
    using runtime_error::runtime_error;
};

using StateWriter = std::function<void(boost::json::object& state)>;
void AddState(StateWriter write);

// For `service NAME FAULT`: something other than the backend whose next answer can be spoilt.
using Spoiler = std::function<void(const Services::Fault& fault)>;
void AddService(std::string name, Spoiler spoil);
const std::map<std::string, Spoiler, std::less<>>& AddedServices();

}  // namespace DriverSteps
}  // namespace Slots
