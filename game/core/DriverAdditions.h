#pragma once

#include <functional>
#include <map>
#include <stdexcept>
#include <string>

#include <boost/json/object.hpp>

namespace Services {
struct Fault;
}

// What the game's parts add to the driver, which plays the game by script. Each part adds it beside its own
// code, and `AddDriverSteps` installs it:
//
//     const DriverSteps::Addition vaultSteps([] {
//         DriverSteps::AddState([](auto& state) { state["vault"] = VaultCoins(); });
//         Engine::Driver::AddBusyCheck([] { return IsVaultOpening() ? "the vault opens" : ""; });
//     });
namespace Slots::DriverSteps {

struct Addition {
    explicit Addition(void (*install)());
};

// Thrown by a busy check when the game waits for a decision that only the script can take, such as whether to
// pay.
struct DecisionNeeded : std::runtime_error {
    using runtime_error::runtime_error;
};

// Writes a part's own members into the line that the step `state` prints.
using StateWriter = std::function<void(boost::json::object& state)>;
void AddState(StateWriter write);

// Adds a service, besides the backend, whose next answer the step `service NAME FAULT` can spoil.
using Spoiler = std::function<void(const Services::Fault& fault)>;
void AddService(std::string name, Spoiler spoil);

// ---- For the driver itself ----

void InstallAdditions();  // called once
void WriteAddedState(boost::json::object& state);
const std::map<std::string, Spoiler, std::less<>>& AddedServices();

}  // namespace Slots::DriverSteps
