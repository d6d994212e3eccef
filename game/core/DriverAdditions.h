#pragma once

#include <functional>
#include <map>
#include <stdexcept>
#include <string>

#include <boost/json/object.hpp>

namespace Services {
struct Fault;
}

// What scripts need of the game's parts. Each adds it beside its own code, and `AddDriverSteps` takes it up:
//
//     const DriverSteps::Addition vaultSteps([] {
//         DriverSteps::AddState([](auto& state) { state["vault"] = VaultCoins(); });
//         Engine::Driver::AddBusyCheck([] { return IsVaultOpening() ? "the vault opens" : ""; });
//     });
namespace Slots::DriverSteps {

struct Addition {
    explicit Addition(void (*install)());
};

// What a busy check throws if only the script can say how to go on: whether to pay, for one.
struct DecisionNeeded : std::runtime_error {
    using runtime_error::runtime_error;
};

// For the step `state`: writes its part of the line.
using StateWriter = std::function<void(boost::json::object& state)>;
void AddState(StateWriter write);

// For `service NAME FAULT`: something other than the backend whose next answer can be spoilt.
using Spoiler = std::function<void(const Services::Fault& fault)>;
void AddService(std::string name, Spoiler spoil);

// ---- For those who carry them out ----

void InstallAdditions();  // once
void WriteAddedState(boost::json::object& state);
const std::map<std::string, Spoiler, std::less<>>& AddedServices();

}  // namespace Slots::DriverSteps
