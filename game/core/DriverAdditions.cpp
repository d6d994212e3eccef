/*
 * Collects what parts of the game register for the driver in one shared store. Constructing an
 * `Addition` only records its function; `InstallAdditions` runs these later, and they fill the
 * lists of state writers and services.
 */
#include "game/core/DriverAdditions.h"

#include <vector>

namespace Slots::DriverSteps {
namespace {

struct Additions {
    std::vector<void (*)()> installers;
    std::vector<StateWriter> stateWriters;
    std::map<std::string, Spoiler, std::less<>> services;
};
// Created on first use, so that an `Addition` constructed during static initialisation in another
// source file finds it ready.
Additions& TheAdditions() {
    static Additions additions;
    return additions;
}

}  // namespace

Addition::Addition(void (*install)()) { TheAdditions().installers.push_back(install); }

void AddState(StateWriter write) { TheAdditions().stateWriters.push_back(std::move(write)); }

void AddService(std::string name, Spoiler spoil) {
    TheAdditions().services.insert_or_assign(std::move(name), std::move(spoil));
}

void InstallAdditions() {
    for (const auto install : TheAdditions().installers) install();
}

void WriteAddedState(boost::json::object& state) {
    for (const auto& write : TheAdditions().stateWriters) write(state);
}

const std::map<std::string, Spoiler, std::less<>>& AddedServices() { return TheAdditions().services; }

}  // namespace Slots::DriverSteps
